import { IconFile, IconFileTypeDoc, IconFileTypePdf, IconFileTypePpt, IconFileTypeXls } from '@tabler/icons-vue'
import type { Component } from 'vue'

export type FileKind = 'pdf' | 'doc' | 'xls' | 'ppt' | 'file'

export const fileIcons: Record<FileKind, Component> = {
  pdf: IconFileTypePdf,
  doc: IconFileTypeDoc,
  xls: IconFileTypeXls,
  ppt: IconFileTypePpt,
  file: IconFile,
}

const kinds: Record<string, FileKind> = {
  pdf: 'pdf',
  doc: 'doc',
  docx: 'doc',
  xls: 'xls',
  xlsx: 'xls',
  ppt: 'ppt',
  pptx: 'ppt',
}

/** By its suffix, with the dot. */
export const fileKind = (suffix: string) => kinds[suffix.slice(1).toLowerCase()] ?? 'file'
