/*
 * Signs people in, registers them and changes their passwords and phone numbers. Sign-in finds the
 * person by the digest of the phone number, compares the password digest, asks for an SMS code if
 * the person wants that, and ends in signedIn, which opens the session and books the daily points.
 * Passwords and waiting codes live in tables of their own, apart from the person. Sessions are
 * derived from the password, so changes after registration go through setPassword, which renews
 * the caller's own session.
 */
import { md5 } from '@/helpers/md5'
import { checkMobile } from '@/helpers/validators'
import { drawAccountCode } from '../codes'
import { answering, done, refuse, type Area, type Call, type Caller, type Db, type Platform } from '../platform'
import { findCompany, findPerson, mouldPath, personWithTel, type Person } from '../records/account/accounts'
import { sendSms } from '../records/account/sms'
import { bookPoints } from '../records/points/entries'
import { nextAccountNo } from './accounts'

declare module '../platform' {
  interface Db {
    /** Digests of the login passwords by the person's number. */
    passwords: Record<string, string>
    /** The sign-in codes that wait, by phone number. */
    signInCodes: Record<string, string>
  }
}

const signInPoints = 5

/**
 * Clients send the digest of the phone number, so each stored number is hashed until one matches.
 */
const personWithTelDigest = (db: Db, digest: string) => db.people.find(({ usrTel }) => md5(usrTel) === digest)

function sendSignInCode(platform: Platform, { usrTel }: Person) {
  const [random = 0] = crypto.getRandomValues(new Uint32Array(1))
  // Always six digits: 1234000042 leaves 42, which is padded to '000042'.
  const code = String(random % 1_000_000).padStart(6, '0')
  // One code waits per phone number, so a new one replaces the one sent before.
  platform.db.signInCodes[usrTel] = code
  sendSms(platform, usrTel, `登录验证码${code}，请勿告诉他人。`)
}

function signedIn({ db, platform, caller }: Pick<Call, 'db' | 'platform' | 'caller'>, person: Person) {
  caller.signIn(person.craftsmanId)
  const today = new Date(platform.now()).toDateString()
  // Has to be read before lastSignIn is overwritten. A person who never signed in has no date and
  // counts as first today.
  const isFirstToday = person.lastSignIn !== today
  person.lastSignIn = today
  // The code is used up, so the next sign-in needs a new one.
  delete db.signInCodes[person.usrTel]
  if (isFirstToday) bookPoints(db, person.craftsmanId, signInPoints, '登录送积分', platform.now())
  // The day's first sign-in answers 'F' with 5 points, later ones 'T' with 0.
  return done({
    msg: '登录成功',
    data: { ...person, isLogin: isFirstToday ? 'F' : 'T', giveAwayIntegral: isFirstToday ? signInPoints : 0 },
  })
}

/** Who sets it stays signed in. */
function setPassword(db: Db, caller: Caller, craftsmanId: string, password: string) {
  // Read before the password changes: the caller is recognised by a session derived from the
  // stored password, so afterwards this would be false and he would be signed out as well.
  const isOwn = caller.craftsmanId === craftsmanId
  db.passwords[craftsmanId] = password
  if (isOwn) caller.signIn(craftsmanId)
}

export const signIn = {
  calls: answering({
    '/durazadCommon/doLogin'(call) {
      const { form, db, platform } = call
      const person = personWithTelDigest(db, form.username)
      // An unknown phone number and a wrong password get the same answer.
      if (!person || db.passwords[person.craftsmanId] !== form.password) return refuse('账号或密码错误')
      // Takes two calls: the first, without a code, sends one and is refused; the client then
      // repeats the call with username, password and veriCode.
      if (person.loginVerificationState === 'T') {
        const expected = db.signInCodes[person.usrTel]
        if (!form.veriCode) {
          sendSignInCode(platform, person)
          return refuse('请输入验证码', 4)
        }
        if (!expected || expected !== form.veriCode) return refuse('验证码错误')
      }
      return signedIn(call, person)
    },
    '/usrCraftsman/insertVeriCode'({ form, db, platform }) {
      const person = personWithTelDigest(db, form.usrTelEncrypt)
      if (!person) return refuse('用户不存在')
      sendSignInCode(platform, person)
      return done()
    },

    '/durazadCommon/isUserExist': ({ form, db }) => done({ data: personWithTel(db, form.username) ? true : null }),
    '/durazadCommon/messageVerification'({ form, platform }) {
      // This code comes from the client and is passed on as it is. It isn't stored, so doLogin
      // doesn't know it.
      if (!checkMobile(form.mobileNo) || !/^\d{4,6}$/.test(form.veriCode) || !form.codeType) return refuse('发送失败')
      sendSms(platform, form.mobileNo, `验证码${form.veriCode}，请勿告诉他人。`)
      return done()
    },
    async '/durazadCommon/doRegister'({ form, db, platform }) {
      if (personWithTel(db, form.usrTel)) return refuse('该手机号码已被注册')
      const craftsmanId = nextAccountNo(
        db.people.map(person => person.craftsmanId),
        10_260_001,
      )
      const invitedBy = form.invitationCode
      const company = findCompany(db, invitedBy)
      // The code is the number of a person or a company. An unknown one is refused before anything
      // is stored; registering without one is fine.
      if (invitedBy && !company && !findPerson(db, invitedBy)) return refuse('邀请码不存在')
      // A company's invitation links to its owner as well: company 2001 owned by 1001 gives
      // parentCraftsmanId '1001' and parentCompanyId '2001'. A person's invitation sets the first
      // alone.
      db.people.push({
        craftsmanId,
        usrName: form.username,
        usrTel: form.usrTel,
        headImg: '',
        mainBusiness: `${mouldPath}设计 设计注模 综合类`,
        parentCraftsmanId: findPerson(db, invitedBy)?.craftsmanId ?? company?.craftsmanId ?? '',
        parentCompanyId: company?.companyId,
        loginVerificationState: form.loginVerificationState === 'T' ? 'T' : 'F',
        destroyDate: '',
      })
      db.passwords[craftsmanId] = form.password
      // Looks the person up again, so this must follow the push. Registering opens no session; the
      // client still has to sign in.
      findPerson(db, craftsmanId)!.qrCode = await drawAccountCode(platform, craftsmanId, false)
      return done({ msg: '注册成功' })
    },

    '/durazadCommon/updatePassword'({ form, db, caller }) {
      const person = personWithTel(db, form.username)
      if (!person) return refuse('用户不存在')
      setPassword(db, caller, person.craftsmanId, form.password)
      return done()
    },
    '/usrCraftsman/updatePassword'({ form, db, caller }) {
      if (db.passwords[form.craftsmanId] !== form.oldPassWord) return refuse('旧密码错误')
      setPassword(db, caller, form.craftsmanId, form.password)
      return done()
    },

    '/usrCraftsman/updateUsrTel': ({ form, db }) =>
      personWithTel(db, form.usrTel) ? refuse('该手机号已注册') : done({ msg: '可以使用' }),
    '/y1020/doModifyTel'({ form, db }) {
      const person = findPerson(db, form.craftsmanId)
      // Checks again that the number is free, because updateUsrTel just asks and reserves nothing.
      // The session survives the change, since it depends on the account number and the password.
      if (!person || personWithTel(db, form.usrTel)) return 'fail'
      person.usrTel = form.usrTel
      return 'success'
    },
    '/usrCraftsman/selectUsrTel'({ form, db }) {
      // The person's number goes first; otherwise the company's owner is looked up.
      const person = findPerson(db, form.usrCraftsmanId || (findCompany(db, form.companyNo)?.craftsmanId ?? ''))
      return person ? done({ msg: person.usrTel }) : refuse('')
    },
    '/usrCraftsman/applyDestroy'({ form, db, platform }) {
      const person = findPerson(db, form.craftsmanId)
      if (!person) return refuse('用户不存在')
      // Notes the time of the request and deletes nothing; editUsrCraftsman can clear it again.
      person.destroyDate = platform.now()
      return done()
    },
  }),

  pages: {
    '/local/sms': ({ db }) => db.sms,
  },
} satisfies Area
