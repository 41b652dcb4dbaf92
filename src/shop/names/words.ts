/** What the names of a book are called. */
export interface NameWords {
  top: string
  below: string
  /** Stands over the names below. */
  heading: string
  /** What a single one below is called in questions. */
  entry: string
  /** All below a name that goes. */
  allBelow: string
  renameTop: string
  add: string
  addBelow: string
  none: string
  tooLong: string
  /** A new name of the first level. */
  newTooLong(excess: number, longest: number): string
}

export const classWords: NameWords = {
  top: '分类',
  below: '二级分类',
  heading: '二级分类',
  entry: '分类',
  allBelow: '二级分类',
  renameTop: '一级分类修改',
  add: '添加',
  addBelow: '添加二级',
  none: '尚未创建分类',
  tooLong: '分类名称过长',
  newTooLong: (_, longest) => `分类名称过长，最多${longest}字`,
}

export const directoryWords: NameWords = {
  top: '目录',
  below: '章节',
  heading: '章节名称',
  entry: '章节',
  allBelow: '所有章节',
  renameTop: '目录修改',
  add: '新增',
  addBelow: '添加章节',
  none: '暂无相关数据',
  tooLong: '名称过长',
  newTooLong: excess => `目录名称过长,超出${excess}字`,
}
