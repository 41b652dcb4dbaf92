import { answering, done, refuse, type Area } from '../platform'
import { depositOf } from '../wallet/deposits'

interface Agreement {
  id: number
  moduleNo: string
  moduleName: string
  /** Markup. */
  agreement: string
  price?: number
  /** The number under which a list of agreements is asked for. */
  group?: string
}

declare module '../platform' {
  interface Db {
    agreements: Agreement[]
  }
}

const clauses = (...texts: string[]) => `<ol>${texts.map(text => `<li>${text}</li>`).join('')}</ol>`

const chapters = (opening: string, ...parts: [title: string, ...texts: string[]][]) =>
  `<p>${opening}</p>` + parts.map(([title, ...texts]) => `<h3>${title}</h3>${clauses(...texts)}`).join('')

const userAgreement = chapters(
  '欢迎使用本平台。请在注册前仔细阅读本协议，注册即表示您接受全部条款。',
  [
    '一、账号',
    '一个手机号码只能注册一个个人账号，账号归注册人本人使用。',
    '个人账号下可以创建企业官网，企业信息须与营业执照一致。',
    '请妥善保管登录密码和支付密码，不要把短信验证码告诉他人。',
  ],
  [
    '二、发布与交易',
    '采购、供应、招聘等信息应当真实有效，图纸与图片不得侵犯他人权利。',
    '交易双方按订单约定的规格、数量、价格和交期履行。',
    '出现质量争议时，可在订单内申请售后，平台依据聊天记录和凭证协助处理。',
  ],
  [
    '三、终止',
    '您可以在安全中心注销账号，注销后保留30天，期间登录即恢复。',
    '严重违反本协议的账号，平台可以停止服务。',
  ],
)

const teaching = [
  '四、入驻授课',
  '老师和机构提交的证件只用于审核，不会对外展示。',
  '课件、封面和作业应为本人原创或已取得授权，不得包含客户图纸等保密内容。',
  '课程收入在学员付款后计入账户余额，平台按公示比例收取服务费。',
] as const

const privacyPolicy = chapters(
  '我们只收集提供服务所必需的信息，并说明用途。',
  [
    '一、我们收集的信息',
    '手机号码：用于注册、登录和找回密码。',
    '设备型号与标识：用于识别异常登录。',
    '位置：仅在您查看附近工厂、门店或商品时使用。',
    '相机与相册：仅在您扫码或上传图片时使用。',
  ],
  [
    '二、信息的使用',
    '对外展示的主页内容由您自己决定。',
    '未经您同意，我们不会把个人信息提供给第三方，法律另有规定的除外。',
  ],
  ['三、您的权利', '您可以随时查阅、更正、删除个人信息。', '您可以在手机设置中关闭任何一项权限，不影响其他功能。'],
  [...teaching],
)

const rules: [moduleNo: string, moduleName: string, agreement: string, price?: number][] = [
  [
    'app049',
    '自提点协议',
    clauses('买家凭提货码到自提点取货，核对后当面核销。', '每单核销费由商家支付，不低于平台规定的金额。'),
    1,
  ],
  ['app050', '普通商家', clauses('可以开设一家店铺，发布商品不超过50件。', '按平台标准费率结算。')],
  ['app051', '银牌商家', clauses('发布商品不超过200件。', '商品在分类列表中优先展示。')],
  ['app052', '金牌商家', clauses('发布商品不超过1000件。', '享有首页推荐位与数据报表。')],
  ['app053', '钻石商家', clauses('商品数量不限。', '享有首页推荐位、数据报表与专属客服。')],
  ['app054', '商家入驻协议', clauses('商家须提供真实的经营资质。', '商品描述应当与实物一致，承诺的交期应当做到。')],
  ['app055', '消费者保障协议', clauses('商家支持七天无理由退货，定制件除外。', '因质量问题产生的运费由商家承担。')],
  [
    'app062',
    '活动规则',
    clauses(
      '把邀请码或下载链接发给朋友，朋友用它注册后就在您的超市团队里。',
      '朋友开通超市VIP，您得实付金额的10%；他邀请的人开通，您得5%。',
      '分润在付款后立即进入您的账户余额。',
      '同一手机号码只计算一次。',
    ),
  ],
  [
    'app065',
    '修改手机号协议',
    clauses('修改后请用新手机号码登录，原号码不再接收本账号的验证码。', '账号内的余额、订单和好友不受影响。'),
  ],
  ['app066', '红包协议', clauses('红包可用余额、支付宝或微信支付。', '删除动态时，未领取的金额退回余额。')],
  ['app067', '积分充值协议', clauses('积分可在积分商城兑换商品。', '充值的积分不能兑换现金。')],
  ['app068', '会员服务协议', clauses('会员权益自支付成功时起生效。', '到期前会提醒您续费，不会自动扣款。')],
  [
    'app069',
    '积分商城兑换规则及流程',
    clauses(
      '选择商品，确认收货地址后兑换，积分立即扣除。',
      '部分商品需另付现金和运费，半小时内未付款的订单自动关闭，积分退回。',
      '商品在3个工作日内发出，会员即时生效。',
      '兑换的商品不支持七天无理由退货。',
    ),
  ],
  [
    'app070',
    '活动规则',
    clauses(
      '每个账号每天可以抽奖3次。',
      '红包和积分中奖后立即到账，话费在3天内充入。',
      '实物奖品请在30天内领取：寄到收货地址，或到自提点出示提货码。',
      '所有奖品都在“我的礼品”里。',
    ),
  ],
  [
    'app071',
    '自提点入驻须知',
    clauses('自提点须有固定场地，并能在营业时间内收发包裹。', '提交资料后3个工作日内完成审核。'),
  ],
  ['app072', '隐私政策', privacyPolicy],
  ['app073', '用户服务协议', userAgreement],
  ['app074', '会员服务协议', clauses('会员可以查看采购需求的联系方式，次数以所购套餐为准。', '权益不能转让给他人。')],
  [
    'app075',
    '活动规则',
    clauses(
      '朋友通过您的推广码或邀请函注册后，在“我的邀请”里可以看到。',
      '朋友开通会员，您得实付金额的10%；他邀请的人开通，您得5%。',
      '分润在付款后立即进入您的账户余额。',
    ),
  ],
]

export const agreements = {
  seed(db) {
    db.agreements = rules.map(([moduleNo, moduleName, agreement, price], index) => ({
      id: index + 1,
      moduleNo,
      moduleName,
      agreement,
      price,
    }))
    db.agreements.push({
      id: db.agreements.length + 1,
      moduleNo: 'appUsr005-001',
      moduleName: '店铺保证金',
      agreement: chapters(
        '为保障买家权益，商家开店后须缴纳保证金。',
        [
          '一、缴纳',
          '每家店铺缴纳一次，可用支付宝、微信或账户余额支付。',
          '缴纳后可在“账户资金-保证金”中查看金额，在“我的账单-保证金”中查看记录。',
        ],
        [
          '二、使用',
          '商家逾期未处理经平台判定的退款时，平台可先用保证金赔付买家。',
          '保证金被使用后，商家须在7天内补足。',
        ],
        ['三、退还', '保证金用于保障买家权益，关店后30天内无纠纷即可退还。', '保证金原路退回，不计利息。'],
      ),
      price: 1000,
      group: 'appUsr005',
    })
  },
  calls: answering({
    '/sysAgreement/selectSysAgreement'({ form, db }) {
      const data = db.agreements.find(({ moduleNo }) => moduleNo === form.moduleNo)
      return data ? done({ data }) : refuse('协议不存在')
    },
    '/sysAgreement/queryAgreementList': ({ form, db }) =>
      done({ listData: db.agreements.filter(({ group }) => group === form.moduleNo) }),
    /** What a user holds under an agreement: only deposits are kept so. */
    '/sysAgreementItem/querySysAgreementItem': ({ form, db }) =>
      done({ data: depositOf(db, form.companyNo || form.craftsmanId) ? { agreementId: form.agreementId } : null }),
  }),
} satisfies Area
