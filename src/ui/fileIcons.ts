/*
 * Leads from a file's suffix to its kind and from the kind to an icon; a suffix that isn't known
 * ends at the plain file.
 */
import {
  IconFile,
  IconFileTypeDoc,
  IconFileTypePdf,
  IconFileTypePpt,
  IconFileTypeXls,
  IconMusic,
  IconVideo,
} from '@tabler/icons-vue'
import type { Component } from 'vue'

export type FileKind = 'pdf' | 'doc' | 'xls' | 'ppt' | 'video' | 'audio' | 'file'

export const fileIcons: Record<FileKind, Component> = {
  pdf: IconFileTypePdf,
  doc: IconFileTypeDoc,
  xls: IconFileTypeXls,
  ppt: IconFileTypePpt,
  video: IconVideo,
  audio: IconMusic,
  file: IconFile,
}

/**
 * Keys are in small letters without the dot: .DOCX is looked up as docx and gives doc.
 */
const kinds: Record<string, FileKind> = {
  pdf: 'pdf',
  doc: 'doc',
  docx: 'doc',
  xls: 'xls',
  xlsx: 'xls',
  ppt: 'ppt',
  pptx: 'ppt',
  mp4: 'video',
  mp3: 'audio',
  m4a: 'audio',
}

/** By its suffix, with the dot. */
export const fileKind = (suffix: string) => kinds[suffix.slice(1).toLowerCase()] ?? 'file'
