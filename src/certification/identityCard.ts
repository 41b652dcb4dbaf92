import type { ImageFormat } from '@/ui/pickers/outputSize'
import back from './art/card-back.svg'
import front from './art/card-front.svg'
import type { Paper } from './usePapers'

/** Both sides of an identity card. `whose` stands in what is told about a missing one. */
export const identityCard = <const Front extends string, const Back extends string>(
  sides: [Front, Back],
  whose: string,
  cut?: { format: ImageFormat; fileName: (side: 0 | 1) => string },
): readonly Paper<Front | Back>[] => [
  {
    field: sides[0],
    caption: '上传正面',
    drawing: front,
    missing: `请选择${whose}正面图片`,
    format: cut?.format,
    fileName: () => cut!.fileName(0),
  },
  {
    field: sides[1],
    caption: '上传反面',
    drawing: back,
    missing: `请选择${whose}反面图片`,
    format: cut?.format,
    fileName: () => cut!.fileName(1),
  },
]
