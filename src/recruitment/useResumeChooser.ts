/*
 * Shows a list page as a widget and turns the user's tap on it into the answer of a promise.
 * chooseResume fetches the list, opens the page and leaves the promise's resolver in settle;
 * choose and close then answer through it. There is one resolver for all calls, so one question
 * can wait at a time.
 */
import { h, ref, shallowRef } from 'vue'
import { useApp } from '@/core/app'
import { isDone } from '@/core/reply'
import { useWidget } from '@/ui/pickers/widgets'
import SubPage from '@/ui/SubPage.vue'
import type { Resume } from './calls'
import { isComplete } from './resume'
import ResumeCard from './ResumeCard.vue'

const lack = '简历信息填写不完整，请补充（职称、期望薪资、个人优势必填）'

/**
 * Lets the user choose one of his complete resumes. The function reads them at each tap, and answers nothing when the
 * page was closed; who has none is asked `question`, and led to where he makes one, one step from here.
 */
export function useResumeChooser(question: { content: string; notice?: string }) {
  const app = useApp()
  const resumes = shallowRef<Resume[]>([])
  const isOpen = ref(false)
  let settle: ((chosen?: Resume) => void) | undefined

  // The one place that answers a waiting call. Clearing settle makes a further close harmless.
  function close(chosen?: Resume) {
    isOpen.value = false
    settle?.(chosen)
    settle = undefined
  }

  function choose(resume: Resume) {
    if (isComplete(resume)) close(resume)
    else app.$toast.show('该简历信息不完善无法选择')
  }

  useWidget(() =>
    h(
      SubPage,
      {
        title: '简历列表',
        flag: 'publicHide',
        show: isOpen.value,
        'onUpdate:show': open => open || close(),
      },
      () =>
        h(
          'section',
          { class: 'card' },
          resumes.value.map(resume =>
            h(ResumeCard, {
              key: resume.id,
              resume,
              lack: isComplete(resume) ? undefined : lack,
              onClick: () => choose(resume),
            }),
          ),
        ),
    ),
  )

  return async function chooseResume(): Promise<Resume | undefined> {
    // Answers an earlier call that still waits with undefined; its resolver would otherwise be
    // overwritten below and its promise never settle.
    close()
    const form = { craftsmanId: app.me.craftsmanId, state: 5 } as const
    const answer = await app.withMask('', () => app.post('/usrResume/queryList', form))
    if (!isDone(answer)) return void app.$toast.show('获取数据失败')
    if (!answer.listData.length) {
      if (question.notice) app.$toast.show(question.notice)
      if (await app.zarnAlertShow({ content: question.content })) {
        await app.open('resumesList', { resumeListFrom: 'chainRecruitmentDetail' })
      }
      return undefined
    }
    resumes.value = answer.listData
    isOpen.value = true
    // The executor runs at once, so settle is set before a tap can reach the page that was just
    // opened.
    return new Promise(resolve => (settle = resolve))
  }
}
