/**
 * Markup of a question that confirms a deletion, its verb in red.
 */
export const deletionQuestion = { content: '<div><span style="color: var(--red)">确认删除</span>？</div>' }
