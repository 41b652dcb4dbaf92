/*
 * Reads a teacher's lesson classes from the server; a failed answer shows a toast and yields
 * undefined.
 */
import { useApp } from '@/core/app'
import { useToast } from '@/core/presence'
import { useReading } from '@/core/reading'
import { isDone } from '@/core/reply'
import { ownerField, type Teacher } from './lesson'

/** The classes in which a teacher keeps his lessons. */
export function useTeacherClasses(teacher: () => Teacher) {
  const app = useApp()
  const toast = useToast()
  // The teacher is asked for inside the loader, so each reading uses the current one.
  return useReading(async () => {
    const answer = await app.post('/zrClassType/queryClassTypeApp', { ...ownerField(teacher()), groupId: 2 })
    if (isDone(answer)) return answer.listData
    toast('获取分类失败')
  })
}
