import { IconCircles, IconMessageCircle, IconPhoto, IconThumbUp } from '@tabler/icons-vue'

/** What a home page leads to in the circles; guests find the same entries. */
export const homeTools = [
  { text: '我的圈子', icon: IconCircles, route: 'circlesCenter' },
  { text: '我的动态', icon: IconPhoto, route: 'myActionOne' },
  { text: '我的评论', icon: IconMessageCircle, route: 'myActionTwo' },
  { text: '我赞过的', icon: IconThumbUp, route: 'myActionThree' },
] as const

export type HomeTool = (typeof homeTools)[number]['route']
