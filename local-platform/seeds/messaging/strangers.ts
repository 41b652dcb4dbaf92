/*
 * Adds people and companies that can be found by trade and town, after giving earlier accounts the
 * places they lack. Short keys in the tables stand for full town and trade paths, and the types
 * derived from them let the compiler reject an unknown key. One account is frozen at the end.
 */
import type { Seed } from '../../platform'
import { mouldPath } from '../../records/account/accounts'
import { accounts } from '../account/accounts'
import { shops } from '../mall/shops'
import { seededCompany, seededPerson } from '../seededAccounts'
import { acquaintances } from './acquaintances'

/**
 * The order counts: the first town is the fallback for companies, and people without an address
 * are spread over the list in turn.
 */
const towns = {
  长安: '广东省 东莞市 长安镇',
  宝安: '广东省 深圳市 宝安区',
  顺德: '广东省 佛山市 顺德区',
  余姚: '浙江省 宁波市 余姚市',
  宁海: '浙江省 宁波市 宁海县',
  黄岩: '浙江省 台州市 黄岩区',
  昆山: '江苏省 苏州市 昆山市',
  集美: '福建省 厦门市 集美区',
  城阳: '山东省 青岛市 城阳区',
}
type Town = keyof typeof towns

/**
 * Most paths begin with the shared mould path; the last two lie outside it and are written in
 * full.
 */
const trades = {
  注模: `${mouldPath}模具 注模制造`,
  冲模: `${mouldPath}模具 冲模制造`,
  铸模: `${mouldPath}模具 铸模制造`,
  吹模: `${mouldPath}模具 吹模制造`,
  设计: `${mouldPath}设计 设计注模`,
  手板: `${mouldPath}设计 手板打样`,
  饰品: '日用产品 饰品类 材料',
  橡塑: '塑胶成型 橡塑类 材料',
}
type Trade = keyof typeof trades

/** Who can be found: a name, a picture, a trade, a town and what is offered. */
type Entry = [no: string, name: string, picture: string, trade: Trade, town: Town, words: string]

const persons: Entry[] = [
  ['1301', '曾凡平', 'person-12', '注模', '长安', '钳工师傅，注塑模具装配与试模二十年'],
  ['1302', '欧阳晓岚', 'person-13', '设计', '宝安', '模具设计师，汽车内外饰件、热流道方案'],
  ['1303', '重庆老邓', 'person-14', '冲模', '长安', '冲压模具、连续模维修'],
  ['1304', '苏婉清', 'person-15', '注模', '余姚', '采购经理，长期收模具钢和标准件'],
  ['1305', '莫师傅', 'person-16', '铸模', '宁海', '压铸模具，铝合金件为主'],
  ['1306', '傅明远', 'person-17', '设计', '黄岩', '模流分析，试模工程师'],
  ['1307', '钱工', 'person-18', '注模', '昆山', '项目经理，医疗件和精密注塑模具'],
  ['1308', '叶秋霞', 'person-19', '注模', '顺德', '家电面板项目经理'],
  ['1309', '阿强 CNC编程', 'person-20', '注模', '长安', '编程师傅，五轴和石墨电极'],
  ['1310', '尹佳', 'person-21', '设计', '集美', '模具设计师，双色模'],
  ['1311', '雷鸣', 'person-22', '吹模', '城阳', '吹塑模具，日化瓶'],
  ['1312', '石磊', 'person-23', '注模', '宝安', '抛光师傅，镜面A1'],
  ['1313', '3D打印小黄', 'view-1', '手板', '宝安', '手板打样，金属打印随形水路'],
  ['1314', 'Andy 陈 模具出口', 'person-17', '注模', '宝安', '出口模具，懂HASCO和DME标准'],
  ['1315', '冯海涛', 'person-22', '注模', '黄岩', '二手机床，注塑机维修'],
  ['1316', '贺兰', 'person-13', '注模', '余姚', '表面处理，晒纹和电镀'],
  ['1317', '杜志刚', 'person-16', '冲模', '昆山', '冲压模具设计，端子连续模'],
  ['1318', '白雪', 'person-19', '注模', '长安', '物流货运，模具专车'],
  ['1319', '康师傅热处理', 'person-20', '注模', '顺德', '热处理，真空淬火和氮化'],
  ['1320', '任建军', 'person-12', '铸模', '长安', '钳工师傅，压铸模具飞模'],
  ['1321', '谭咏', 'person-23', '设计', '宁海', '模具设计师，家具和大型件'],
  ['1322', '方小兰', 'person-15', '橡塑', '余姚', '改性塑料，颜色打样'],
  ['1323', '鲁大海', 'person-14', '注模', '城阳', '注塑模具，冰箱抽屉和果菜盒'],
  ['1324', '饶敏', 'person-21', '饰品', '顺德', '饰品镶嵌，小批量来样定制'],
  ['1325', '倪一凡', 'person-18', '注模', '集美', '编程师傅，夜班可接急件'],
  ['1326', '停用的账户', 'view-0', '注模', '长安', '注塑模具'],
]

/**
 * The last two digits tie each company to the person with the same ones, so every number here
 * needs its counterpart above.
 */
const companies: Entry[] = [
  ['2301', '东莞市鑫合隙精密模具科技有限公司', 'mark-4', '注模', '长安', '注塑模具、双色模具，汽车灯具件'],
  ['2302', '深圳砺芯五金制品有限公司', 'mark-5', '冲模', '宝安', '冲压模具、五金端子'],
  ['2303', '宁波澜舟压铸有限公司', 'mark-6', '铸模', '宁海', '压铸模具、铝合金压铸件'],
  ['2304', '台州市黄岩星辐塑模厂', 'mark-7', '吹模', '黄岩', '吹塑模具、日用品模具'],
  ['2305', '昆山汇恒热处理有限公司', 'mark-8', '注模', '昆山', '热处理、真空淬火'],
  ['2306', '苏州环度测控技术有限公司', 'mark-9', '手板', '昆山', '三坐标检测、检具'],
  ['2307', '佛山法铭模具钢材有限公司', 'mark-10', '注模', '顺德', '模具钢、精料加工'],
  ['2308', '厦门方寸模架有限公司', 'mark-11', '注模', '集美', '标准模架、非标模架'],
  ['2309', '青岛双斜顶针有限公司', 'mark-12', '注模', '城阳', '顶针、标准件、导柱导套'],
  ['2310', '深圳立方体快速成型有限公司', 'mark-13', '手板', '宝安', 'CNC加工、手板打样'],
  ['2311', '东莞长安慢丝线切割加工中心', 'mark-6', '注模', '长安', '线切割、电火花'],
  ['2312', '余姚纹理坊晒纹科技有限公司', 'mark-4', '注模', '余姚', '晒纹、抛光、表面处理'],
  ['2313', '宁波热泉热流道系统有限公司', 'mark-8', '注模', '余姚', '热流道、温控箱'],
  ['2314', '台州江模汽车模具有限公司', 'mark-10', '注模', '黄岩', '注塑模具、保险杠模具'],
  ['2315', '东莞万塑新材料有限公司', 'mark-12', '橡塑', '长安', 'PC/ABS、阻燃料'],
]

/** Further accounts, none of which has anything to do with the demo accounts at first. */
export const strangers = {
  needs: [accounts, shops, acquaintances],
  seed(db) {
    // Everybody lives somewhere; companies where their names say.
    const places = Object.values(towns)
    // Fills only missing addresses, so the acquaintances keep theirs. The position counts
    // everybody, with or without an address; after nine people the towns begin again.
    db.people.forEach((person, index) => (person.address ??= places[index % places.length]))
    for (const company of db.companies) {
      // The first two characters are sought in the full paths: a name starting with 余姚 gets that
      // town, one starting with 东莞 the first path containing it, which is 长安镇. A name without a
      // known place falls back to the first town.
      const town = company.companyNameCn.slice(0, 2)
      company.cityName ??= places.find(place => place.includes(town)) ?? places[0]
    }

    // A person's trade path goes into mainBusiness and the words into the signature.
    for (const [no, usrName, picture, trade, town, signature] of persons) {
      const about = { mainBusiness: trades[trade], address: towns[town], signature }
      db.people.push(seededPerson(no, usrName, picture, about))
    }
    for (const [no, companyNameCn, mark, trade, town, words] of companies) {
      // Here the fields differ from a person's: the trade path is industryTypeName, and
      // mainBusiness holds the words as a paragraph of markup.
      const about = { industryTypeName: trades[trade], cityName: towns[town], mainBusiness: `<p>${words}</p>` }
      // Company 2301 belongs to person 1301, 2315 to 1315.
      db.companies.push(seededCompany(no, companyNameCn, mark, { craftsmanId: `13${no.slice(2)}`, ...about }))
    }
    // The last person of the table, to whom no company is tied.
    db.frozen = ['1326']
  },
} satisfies Seed
