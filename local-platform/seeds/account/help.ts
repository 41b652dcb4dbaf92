/*
 * Fills the help pages and two pieces of feedback. Categories and documents are both derived from
 * one nested table, whose written order gives their order and ids, so moving an entry renumbers
 * those after it.
 */
import type { Seed } from '../../platform'
import { day } from '../../times'

/**
 * The texts go into the HTML as they are, without escaping.
 */
const steps = (...texts: string[]) => `<ol>${texts.map(text => `<li>${text}</li>`).join('')}</ol>`

/**
 * Category, then title, then the content as HTML.
 */
const documents: Record<string, Record<string, string>> = {
  账号与安全: {
    '忘记登录密码怎么办？': steps(
      '在登录页点击右上角的“忘记密码？”。',
      '输入注册时的手机号码，获取短信验证码。',
      '设置新密码后返回登录。',
    ),
    如何更换手机号码: '<p>依次打开“系统设置”“安全中心”“修改手机号”。验证码会发送到原来的手机号码。</p>',
    注销后还能恢复吗: '<p>可以。注销后账号保留<b>30天</b>，期间登录一次即自动恢复。</p>',
  },
  采购与供应: {
    怎样发布采购需求: steps(
      '点击底部中间的“＋”，选择“采购”，再点击右上角的“添加”。',
      '填写产品名称、数量和图纸，注明报价与送样要求。',
      '发布后，符合条件的工厂会与您联系。',
    ),
    图纸支持哪些格式: '<p>附件支持 Word、Excel 和 PPT 文件，图片请添加到“产品图片”。其他格式的图纸请先转成图片。</p>',
  },
  订单与售后: {
    收到的模具配件尺寸不符: '<p>请在签收后7天内打开订单，点击“申请售后”，并上传检测数据和照片。</p>',
    如何开具增值税发票: '<p>确认订单时选择“增值税专用发票”并填写开票资料，商家发货后寄出。</p>',
  },
  余额与支付: {
    提现多久到账: '<p>工作日16点前申请，一般当天到账；节假日顺延。</p>',
    忘记支付密码: '<p>在“账户资金”的“支付设置”中选择“忘记支付密码”，通过短信验证码重新设置。</p>',
  },
}

export const help = {
  seed(db, clock) {
    db.helpCategories = Object.keys(documents).map((categoryName, index) => ({
      id: index + 1,
      categoryId: String(index + 11),
      categoryName,
    }))
    // Ids are the category id times 100 plus the position, so the second document of category 2
    // gets 201. They stay unique while a category has at most 100 documents.
    db.helpDocuments = db.helpCategories.flatMap(category =>
      Object.entries(documents[category.categoryName]!).map(([title, content], index) => ({
        id: category.id * 100 + index,
        title,
        content,
        sysDescDocCategory: category,
      })),
    )

    // One still waits for a reply and one has been answered. Dates count back from the clock, so
    // they stay recent whenever the seed runs.
    db.feedback = [
      {
        id: '1',
        userId: '1001',
        title: '图纸预览时线条不清楚',
        feedback: '上传的PDF图纸放大以后线条发虚，尺寸标注看不清。\n希望能直接打开原文件。',
        images: 'mill.svg',
        reply: '',
        state: '0',
        feedbackDate: clock.now() - day,
      },
      {
        id: '2',
        userId: '1001',
        title: '希望采购需求可以按材料筛选',
        feedback: '我们只做铝合金压铸模，列表里塑胶模具太多，翻起来很慢。',
        images: '',
        reply: '您好，感谢您的建议。\n“模具行业”筛选中已可以选择压铸模具，按材料筛选会在后续版本中加入。',
        state: '1',
        feedbackDate: clock.now() - 12 * day,
      },
    ]
  },
} satisfies Seed
