/*
 * Pairs each mark's words with its icons: outlined first, filled second.
 */
import { IconStar, IconStarFilled, IconThumbUp, IconThumbUpFilled } from '@tabler/icons-vue'

export const markLooks = {
  like: { text: '点赞', icons: [IconThumbUp, IconThumbUpFilled] },
  favourite: { text: '收藏', icons: [IconStar, IconStarFilled] },
}
