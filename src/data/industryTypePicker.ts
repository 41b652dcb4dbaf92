/*
 * Builds the three-level start of the industry picker and hangs the detailed category trees below
 * six of its industries. Industries without such a tree get either seven plain main categories or
 * nothing below them. The detailed trees are shared by reference, not copied.
 */
import { fangzhiClass } from './industries/fangzhiClass'
import { shipinClass } from './industries/shipinClass'
import { voraClass } from './industries/voraClass'
import { xiangsuClass } from './industries/xiangsuClass'
import { yiliaoClass } from './industries/yiliaoClass'
import { zhubaoClass } from './industries/zhubaoClass'
import { readNames } from './outline'
import type { TreeNode } from './tree'

/**
 * Names must not contain spaces, since paths are joined and split at them.
 */
const industry = (value: string, text: string, son: TreeNode[] = []): TreeNode => ({ value, text, son })

/** An industry whose main categories, numbered from `first`, aren't divided any further. */
const outlined = (value: string, text: string, first: number) =>
  industry(
    value,
    text,
    readNames(`${first} ${text.replace(/类$/, '')} 设计 材料 配件 服务 外协 设备`).map(name => ({ ...name, son: [] })),
  )

/**
 * The texts of the first two levels form the keys by which load.ts recognises an industry, so
 * renaming one here needs the same change there. In an outlined industry the numbers run on from
 * the given one: 木制品 gets 12709 for itself, 12710 for 设计 and so on up to 12715 for 设备.
 */
export const industryTypePicker: TreeNode[] = [
  industry('10001', '模具生产', [industry('10016', '模具类', voraClass)]),
  industry('10002', '塑胶成型', [industry('10038', '橡塑类', xiangsuClass)]),
  industry('10003', '工业产品', [
    industry('16504', '防护类'),
    industry('16505', '印包类'),
    industry('16506', '汽配类'),
    outlined('12708', '木制品', 12709),
    outlined('10034', '机器人', 12601),
    outlined('10035', '水泵类', 12611),
    outlined('10036', '刀具类', 12621),
    industry('10037', '医疗类', yiliaoClass),
    outlined('10039', '阀门类', 12641),
    outlined('10040', '电机类', 12651),
    industry('10065', '环保类'),
    industry('10066', '建材类'),
    industry('10067', '耗材类'),
  ]),
  industry('10004', '日用产品', [
    industry('10041', '纺织类', fangzhiClass),
    industry('10042', '珠宝类', zhubaoClass),
    industry('10043', '饰品类', shipinClass),
    industry('16507', '礼品'),
    outlined('10044', '卫浴类', 12671),
    outlined('10045', '模型类', 12681),
    outlined('10046', '玩具类', 12691),
    outlined('10047', '教育类', 12701),
    industry('10068', '穿戴'),
    industry('10069', '家装'),
    industry('10070', '家电'),
    industry('10071', '美容美发'),
  ]),
]
