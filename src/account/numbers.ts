import type { App } from '@/core/app'

/** Whether an account uses the phone number. */
export async function isUserExist(app: App, username: string) {
  const answer = await app.post('/durazadCommon/isUserExist', { username })
  return answer.data != null
}

export const wrongNumber = '你输入的手机号码格式有不正确，请重新确认'
export const numberTaken = '该手机号码已被注册，如非本人注册，请下载App后在登录页面选择"忘记密码"进行密码重置'
