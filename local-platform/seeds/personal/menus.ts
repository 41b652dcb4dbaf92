/*
 * Fills in three site templates under one parent and the text that describes them.
 */
import type { Seed } from '../../platform'

/**
 * Used for the parent of each row and as key of the description, so the two can't drift apart.
 */
const companyTemplates = 'durazad100'

export const menus = {
  seed(db) {
    db.menus = [
      { menuNo: 'durazad1001', menuName: '工厂名片', menuImage: 'template-1.svg' },
      { menuNo: 'vazaduz1002', menuName: '营销官网', menuImage: 'template-2.svg' },
      { menuNo: 'durazad1005', menuName: '品牌画册', menuImage: 'template-3.svg' },
    ].map(menu => ({ parentMenuNo: companyTemplates, ...menu }))
    db.menuDescriptions = {
      [companyTemplates]: '<p>模板决定企业官网的版式，选定后即可填写内容。点击图片可以查看大图。</p>',
    }
  },
} satisfies Seed
