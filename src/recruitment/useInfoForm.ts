/*
 * Builds the form for the personal data of a resume and carries it between a stored record and
 * what is sent. fieldsOf turns a record into row values, the rows check them, and collect adds the
 * account's id and the age. The age has no row: it lives in a variable beside the form, which
 * fieldsOf and the birth date row set and collect reads. The two date checks look at each other's
 * field.
 */
import { useApp } from '@/core/app'
import { fmtDay } from '@/helpers/dates'
import { checkMobile, verifyEmail, verifySpecialChar } from '@/helpers/validators'
import { atMost, must, type Check } from '@/ui/forms/checks'
import { useRowForm } from '@/ui/forms/useRowForm'
import { fitting } from '@/ui/pickers/outputSize'
import { pastYears } from '@/ui/pickers/useDatePicker'
import type { Resume } from './calls'
import { wholeYears } from './texts'

/**
 * Local midnight of a day such as 2001-05-09; without the time, JavaScript would read it as
 * midnight UTC. What isn't a date gives NaN, and the comparisons made here are false for NaN, so
 * it raises no fault.
 */
const dayOf = (date: unknown) => new Date(`${String(date)}T00:00`).getTime()

/**
 * Today passes, since its midnight is already over; tomorrow is the first day refused.
 */
const aheadFault = (day: unknown) => dayOf(day) > Date.now() && '你选择的时间有误！'
/**
 * Equal days are refused too. The look at today's date is still needed when a work date is given,
 * because workCheck lets that one lie ahead once a birth date is known.
 */
const birthCheck: Check = (day, { startWorkDate: work }) =>
  (work && dayOf(day) >= dayOf(work) && '出生时间不能晚于工作时间') || aheadFault(day)
/** Who leaves school soon may name the day on which he begins. */
const workCheck: Check = (day, { birthdate: birth }) =>
  birth ? dayOf(day) <= dayOf(birth) && '工作时间不能早于出生时间' : aheadFault(day)

/** The personal data of a resume; a new one needs a portrait before all else. */
export function useInfoForm(isNew: boolean) {
  const { _const, me } = useApp()
  const choice = (text: string, value: string | number) => ({ text, value: String(value) })
  let age: number | string = 0

  const form = useRowForm(
    [
      {
        rows: [
          {
            kind: 'picture',
            title: '头像',
            field: 'headImage',
            required: isNew,
            missing: '请选择头像',
            prompt: '请上传头像',
            isFace: true,
            fileName: 'tou.png',
            format: fitting(888, 888, 1),
          },
        ],
      },
      {
        rows: [
          {
            kind: 'text',
            title: '简历名称',
            field: 'resumeName',
            required: true,
            checks: [atMost(15, '简历名称过长，最多15个字')],
          },
          {
            kind: 'text',
            title: '姓名',
            field: 'usrName',
            required: true,
            checks: [
              must(name => !verifySpecialChar(name), '姓名不能有空格等特殊字符'),
              atMost(8, '姓名过长，最多8个字'),
            ],
          },
          {
            kind: 'choice',
            title: '性别',
            field: 'sex',
            required: true,
            choices: () => _const.sexList,
          },
          {
            kind: 'date',
            title: '出生年月日',
            field: 'birthdate',
            required: true,
            picker: pastYears(80),
            checks: [birthCheck],
            // Has to follow the date, as collect sends the age that was worked out last.
            changed: ({ birthdate }) => (age = wholeYears(birthdate as string)),
          },
          {
            kind: 'choice',
            title: '学历',
            field: 'education',
            required: true,
            choices: () => _const.educationalLevelList,
          },
          {
            kind: 'date',
            title: '参加工作时间',
            field: 'startWorkDate',
            required: true,
            picker: pastYears(),
            checks: [workCheck],
          },
        ],
      },
      {
        rows: [
          {
            kind: 'text',
            title: '联系方式',
            field: 'phone',
            required: true,
            keyboard: 'tel',
            checks: [must(checkMobile, '电话号码格式不对')],
          },
          {
            kind: 'text',
            title: '邮箱',
            field: 'email',
            keyboard: 'email',
            checks: [must(verifyEmail, '邮箱格式不对')],
            // The row isn't required, so an absent address goes out as ''.
            send: email => ({ email: email ?? '' }),
          },
        ],
      },
    ],
    { missing: ({ title }) => `${title}不能为空` },
  )

  return {
    form,
    /** What a stored resume says. */
    fieldsOf(resume: Resume) {
      // Taken as stored, not worked out from the birth date.
      age = resume.age ?? 0
      // Compared as strings, so a stored number finds its entry too: 3 matches '3'. A level that
      // isn't in the list leaves the row empty.
      const schooling = _const.educationalLevelList.find(({ value }) => value === String(resume.education))
      return {
        headImage: resume.headImg ? _const.img_url_147 + resume.headImg : undefined,
        resumeName: resume.resumeName,
        usrName: resume.usrName ?? undefined,
        sex:
          resume.sex == null || resume.sex === ''
            ? undefined
            : choice(Number(resume.sex) === 0 ? '男' : '女', resume.sex),
        birthdate: fmtDay(resume.birthdate),
        education: schooling && choice(schooling.text, schooling.value),
        startWorkDate: fmtDay(resume.startWorkDate),
        phone: resume.phone ?? undefined,
        email: resume.email ?? undefined,
      }
    },
    // A falsy answer of form.collect is passed on as it is, so the caller must test for it.
    collect() {
      const entered = form.collect()
      return entered && { ...entered, craftsmanId: me.craftsmanId, age }
    },
  }
}
