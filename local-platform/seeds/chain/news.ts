import type { Seed } from '../../platform'
import { addLike } from '../../records/comments/comments'
import { seedTalk } from '../comments/talk'
import { acquaintances } from '../messaging/acquaintances'
import { newsTalk } from './newsTalk'

/** What an article says, line by line: "# " begins a heading, "| " a row of a table, a file name is a picture. */
interface Article {
  title: string
  type: string
  pictures?: string
  hours: number
  /** The company that published it. */
  author?: string
  video?: boolean
  audio?: boolean
  text: string
}

const folder = '/file/durazad/userPurchaseOrder/image/'

function blockOf(line: string) {
  if (line.startsWith('# ')) return `<h3>${line.slice(2)}</h3>`
  if (line.startsWith('- ')) return `<ul><li>${line.slice(2)}</li></ul>`
  if (line.startsWith('| ')) {
    const cells = line.slice(2).split(' | ')
    return `<table><tr>${cells.map(cell => `<td>${cell}</td>`).join('')}</tr></table>`
  }
  return line.endsWith('.svg') ? `<p><img src="${folder}${line}"></p>` : `<p>${line}</p>`
}

/** Lines of a kind that follow each other are one list or table; a table begins with its headings. */
export const markupOf = (text: string) =>
  text
    .trim()
    .split('\n')
    .map(blockOf)
    .join('')
    .replaceAll('</ul><ul>', '')
    .replaceAll('</table><table>', '')
    .replaceAll(/<table><tr>.*?<\/tr>/g, headings => headings.replaceAll('td>', 'th>'))

const articles: Article[] = [
  {
    title: '塑胶模具钢本周报价平稳，S136现货充足',
    type: '11',
    pictures: 'plate.svg',
    hours: 0.3,
    text: `
本周东莞、宁波两地的塑胶模具钢成交价基本没动，只有进口镜面钢每公斤涨了五毛。S136现货多，常用厚度当天就能开料。
# 本周成交价
| 钢号 | 出厂硬度 | 元/公斤 | 比上周
| P20 | 30至34HRC | 12.5 | 持平
| 718H | 33至38HRC | 19.8 | 持平
| NAK80 | 37至43HRC | 43 | 持平
| S136 国产 | 退火 | 36 | 持平
| S136 进口 | 退火 | 92 | 涨0.5
以上为精板含税价，不含运费，单块满100公斤起。
# 为什么不缺货
十月订的两批进口料同时到港，贸易商的仓位都满了。春节前还要回笼货款，近期不太会涨价。
# 要不要先备料
一月中旬起，热处理厂陆续停炉。年前要交的淬火件，最晚一月五日送料。其余按订单买就好，不必囤货。`,
  },
  {
    title: '随形水路让注塑周期缩短三成',
    type: '22',
    pictures: 'cooling.svg',
    hours: 4,
    author: '3004',
    audio: true,
    text: `
一副汽车灯罩模，原来每模要等42秒。换上带随形水路的镶件，29秒就能开模，产品也不再翘曲。
# 热量卡在哪里
直孔水路只能从侧面打进去，碰到深腔和圆角就够不着。型芯顶部比四周高18度，整副模都得等。
cooling.svg
左边是直孔，右边的水绕着型芯走。
# 做之前先想好三件事
水路直径不要小于6毫米，进出水各留一个快插。水要过滤，否则三个月就会堵。镶件打印后先退火，再精加工型面。
# 划不划算
这个镶件比普通的贵一万一。每模省13秒，一天多出900多件，两周就回了本。年产量不到五万件的模，直孔加隔水片就够了。`,
  },
  {
    title: '明年三月上海模具展开始报名，标准展位还剩四成',
    type: '13',
    pictures: 'works-0.svg,works-1.svg,works-2.svg',
    hours: 9,
    text: `
明年三月的上海模具展开放报名，展期四天。组委会说，9平方米的标准展位已经订出六成，靠近主通道的只剩十几个。
# 展位怎么选
- 标准展位9平方米，带一桌四椅、射灯和220伏插座
- 光地36平方米起，要自己搭建，图纸须在一月底前送审
- 带机床参展的，先问清地面承重和380伏电源
works-1.svg
# 第一次参展，别带整副模
一副模几百公斤，进场要排队等叉车，观众也看不到里面。带三五个样件更管用：一件最难做的，一件最漂亮的，再带一件切开的镶件，水路和壁厚一目了然。
# 三个日期
一月十日前报名打九五折，一月三十一日截止，三月布展前两天凭施工证进场。`,
  },
  {
    title: '模具出口退税新办法下月施行，三类单据要提前备齐',
    type: '12',
    hours: 23,
    text: `
新办法把退税审核从事后抽查改成了申报时比对。单据对得上，十个工作日内到账；有一处对不上，整批退回重报。
# 这三类单据
- 出口报关单：品名写到税则号一级，注塑模是8480.71
- 进项发票：货名、数量、单位要和报关单一致，“副”和“套”不能混用
- 收汇凭证：分期收款的，每一笔都注明合同号
# 最容易错的地方
模具款和试模费常常开在同一张发票上，报关单却只报模具，金额就差了一截。请把试模费单独开票，在合同里也单列一行。
# 现在可以做什么
翻出最近三个月的出口订单，先按新办法自己对一遍。对不上的，月底前还能找供应商换开发票。`,
  },
  {
    title: '热流道漏胶怎么查：先看温度，再看压紧量',
    type: '23',
    pictures: 'nozzle.svg',
    hours: 30,
    author: '3027',
    text: `
漏胶的热流道，十副里有七副不是零件坏了，而是没热透就开打，或者装配时压紧量不够。按下面的顺序查，多半不用拆模。
# 第一步：看温度
分流板到了设定温度，还要再等15到20分钟，让热嘴和承压圈一起胀到位。刚亮绿灯就射胶，料会从热嘴和分流板的结合面挤出来。
nozzle.svg
# 第二步：看压紧量
钢每米每升温一度，约长0.012毫米。60毫米高的一叠零件升温200度，会长高0.14毫米左右。冷装时留的间隙比这还大，热了也压不紧。
# 第三步：看密封面
拆开后先看胶的走向，漏点就在胶最厚的一头。密封面有压痕要磨平，铜垫和O形圈只用一次。
# 清胶的时候
加热到料软了再剥，用铜铲，不用钢凿。热电偶的线最怕扯，先拍张照片再拆。`,
  },
  {
    title: '电极放电间隙怎么留，老师傅给了一张表',
    type: '22',
    pictures: 'electrode.svg,wire.svg',
    hours: 55,
    text: `
间隙留小了，尺寸打不到位；留大了，棱角发圆。做了二十三年火花机的周师傅，把他常用的数抄给了我们。
# 单边间隙
| 工序 | 单边（毫米） | 火花纹
| 粗公 | 0.20至0.30 | VDI 33
| 中公 | 0.10至0.15 | VDI 27
| 精公 | 0.05至0.08 | VDI 21
紫铜、钢料、普通机床都按这张表。石墨粗公可以放到0.35，打得更快。
electrode.svg
# 什么时候不照表
深而窄的骨位，排渣不好，粗公多留0.05。面积不到一平方厘米的小电极，用小电流，间隙取下限。要抛光的面，精公留0.08，给油石留出余量。
# 他的一个习惯
每个电极的侧面都刻上间隙和工序。换班的人拿起来就知道怎么打，再没有打错过。`,
  },
  {
    title: '五轴机床进模具厂，先算清这四笔账',
    type: '3',
    pictures: 'works-3.svg',
    hours: 78,
    video: true,
    text: `
五轴能把三次装夹变成一次，可一台一百八十万，闲着就是亏。买之前，先把这四笔账算清。
# 第一笔：折旧
按五年折旧，每年36万。一年开机5000小时，每小时72元；只开2000小时，就是180元。
# 第二笔：刀具和夹具
短刀代替长刀，刀具费大约省两成。零点定位夹具要先投八到十万，没有它，换料的时间又把省下来的吃掉了。
works-3.svg
# 第三笔：人
会五轴编程的师傅，月薪比三轴高四千左右。先送自己人去学，比临时挖人稳当。
# 第四笔：活
翻翻去年的订单，有深腔、斜面、要转角度加工的零件占几成？超过三成再买。不到三成，外发更省心，市场价每小时150到220元。`,
  },
  {
    title: '铜价连涨两周，紫铜电极要不要改石墨',
    type: '11',
    pictures: 'electrode.svg',
    hours: 100,
    text: `
铜价两周涨了6%，有的厂开始把电极换成石墨。值不值得换，要看打什么。
# 两种料比一比
| 比什么 | 紫铜 | 石墨
| 同样大小的重量 | 5 | 1
| 铣削速度 | 慢，会粘刀 | 快两到三倍
| 毛刺 | 有，要修 | 没有
| 最细火花纹 | 镜面 | 亚光
| 车间要求 | 无 | 要吸尘
# 适合换的
大电极、深骨位、薄片电极。石墨轻，不变形，粗加工损耗也小。
# 别换的
要打镜面的精公，尖角半径小于0.05毫米的，还有没装吸尘的机床。石墨粉会进导轨，也会导电，烧一块驱动板就把省下的钱赔进去了。`,
  },
  {
    title: '走进长安：一条街配齐一副模',
    type: '41',
    pictures: 'feature-0.svg,base.svg,pillar.svg',
    hours: 130,
    author: '2001',
    text: `
早上八点，小何拿着一张图纸走进振安路。他想试试，一副手机壳模的料，一天之内能不能在这条街上配齐。
# 上午：模架和钢料
第一家做模架，3035的大水口有现货，师傅问的第一句话是“导柱要不要加长”。隔壁就是钢材店，锯床响着，两块模仁料四十分钟开好。
base.svg
# 中午：一碗粉的工夫
粉店里坐的都是同行。对面的人听说他还缺热嘴，打了个电话，十分钟后样品就放在桌上。
# 下午：标准件
导柱、顶针、弹簧、快插，四家店走完不到三百米。最后一家的老板娘连单子都没看，光听规格就把一袋螺丝配齐了。
pillar.svg
# 五点半
清单上28项，勾掉了27项。剩下一颗非标的定位圈，店家说：“明早八点，送到你厂里。”`,
  },
  {
    title: '双色模排位，先定转轴还是先定胶口',
    type: '21',
    pictures: 'box-1.svg',
    hours: 170,
    text: `
先定转轴。两套型腔要绕着它转180度后完全重合，转轴一偏，后面的全要重来。
# 正确的顺序
- 查注塑机：转盘中心、两支炮筒的间距、顶棍的位置
- 以转盘中心为原点，把两套后模摆成旋转180度对称
- 再定两边的胶口，硬胶先打，软胶后打
- 最后排水路，两套的水管都不能绕过转轴
box-1.svg
# 最常见的错
把后模做成了镜像，而不是旋转。图纸上看着一样，合模时第二色就对不上了。出图前在软件里转一次，花不了一分钟。
# 封胶位
第二色压在第一色上，要有0.03到0.05毫米的压缩量，软胶才不会跑到外观面。`,
  },
  {
    title: '家电龙头公开招标12副面板模具',
    type: '42',
    pictures: 'housing.svg',
    hours: 200,
    author: '3020',
    text: `
一家空调企业为明年的新机型招标12副面板模，分三个标段，可以只投一段。
# 标段
| 标段 | 内容 | 副数
| 一 | 高光面板，免喷涂 | 4
| 二 | 中框和导风板 | 5
| 三 | 底壳 | 3
# 对投标厂的要求
- 有800吨以上的试模机，或者签好的试模协议
- 近两年做过高光模，附三副实样照片
- 首次试模不超过45天，寿命50万模次
housing.svg
# 怎么报价
钢材、热流道、加工、试模分开列，只报总价的不评。付款按三三三一：定金、首样、验收各三成，一年后付尾款。
# 时间
标书下月八日前送到，十二日开标。去年的中标价比最低价平均高7%，评标更看重交期。`,
  },
  {
    title: '慢走丝断丝多，八成是水的问题',
    type: '3',
    pictures: 'wire.svg',
    hours: 260,
    text: `
断一次丝，穿丝、回退、重新起割，半小时就没了。先别急着换丝，看看水。
# 三个数
| 看什么 | 正常 | 不正常时
| 电导率 | 10至15微西/厘米 | 换树脂
| 水温 | 20至25度 | 查冷水机
| 过滤压力 | 低于2公斤 | 换滤芯
wire.svg
# 为什么水会让丝断
水脏了，切下来的粉末排不走，火花总打在同一处，丝就烧断了。断口发黑、细得像针，就是这一种。
# 剩下的两成
断口平齐，是张力太大。总在同一个位置断，是导丝嘴或导电块磨出了槽，转个角度再用。厚薄变化大的零件，在台阶前把电流调低一档。`,
  },
  {
    title: '冲压模具刃口崩裂的五种样子',
    type: '22',
    hours: 320,
    text: `
刃口崩了，先别磨。看清它崩成什么样，就知道该改哪里。
# 一、只崩一个角
间隙偏了。导柱松动，或者凹模的定位销磨损，冲头总往一边靠。
# 二、整圈细细地掉渣
钢太硬。冲1毫米以上的不锈钢，硬度从62HRC降到58至60，或者换韧性好的粉末钢。
# 三、竖着裂开
线切割留下了应力。割完先低温回火，再精修一刀，把白亮层去掉。
# 四、小冲头拦腰断
退料不平。看看卸料板四角的弹簧是不是一样高，冲头有没有导向套。
# 五、冲几万次后大块剥落
这是到寿命了。每次刃磨去掉0.1到0.2毫米，别等磨钝了再修。
把崩下来的碎片留着，拍张照贴在模具卡上。下次修模的人会谢谢你。`,
  },
]

export const news = {
  needs: [acquaintances],
  seed(db, clock) {
    db.news = articles.map(({ title, type, pictures = '', hours, author = '', video, audio, text }, index) => ({
      newsId: String(901 + index),
      typeId: type[0]!,
      lowerTypeId: type.length > 1 ? type : '',
      title,
      content: markupOf(text),
      imgTitle: pictures,
      brows: 2860 - index * 173,
      createDate: clock.now() - hours * 3_600_000,
      videos: video ? 'drill.mp4' : '',
      audios: audio ? 'drill.mp4' : '',
      author,
    }))
    for (const [newsId, said] of Object.entries(newsTalk)) seedTalk(db, clock.now(), 'portalNews', newsId, said)
    const readers = db.people.filter(({ craftsmanId }) => craftsmanId > '1200')
    db.news.forEach(({ newsId: fromId }, index) => {
      for (const { craftsmanId: no } of readers.slice(0, (index * 5 + 4) % 11)) {
        addLike(db, 'portalNews', fromId, no)
      }
    })
  },
} satisfies Seed
