const accepts = (form: RegExp) => (text: string | number) => form.test(String(text))

export const verifyEmail = accepts(/^\w+([-.]\w+)*@[A-Za-z0-9]+([-.][A-Za-z0-9]+)*\.[A-Za-z0-9]+$/)
export const verifyPrice = accepts(/^\d+(\.\d{1,2})?$/)
export const verifyInteger = accepts(/^\d+$/)
export const verifyLetterNumber = accepts(/^[A-Za-z0-9]+$/)
/** True when the text holds at least one special character. */
export const verifySpecialChar = accepts(/[@#$%^&*{}:<>!+_\-=~?;[\]"`\\ ！，。？；“”、]/)

export const checkMobile = accepts(/^1[3-9]\d{9}$/)
export const checkIdentity = accepts(/^[1-9]\d{5}(18|19|[23]\d)\d\d(0[1-9]|1[0-2])(0[1-9]|[12]\d|3[01])\d{3}[\dXx]$/)
export const checkNumEnglish = verifyLetterNumber
/** True when the text holds at least one Chinese character. */
export const checkWord = accepts(/[\u4E00-\u9FA5]/)
/** An amount passes when it passes one of these two: digits only, or a decimal number. */
export const checkNum = accepts(/^\d*$/)
export const checkNum2 = accepts(/^(0|[1-9]\d*)\.\d{1,2}$/)

export const $regx = { checkMobile, checkIdentity, checkNumEnglish, checkWord, checkNum, checkNum2 }
