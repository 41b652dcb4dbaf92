/** Home pages differ by whose they are, and by who looks at them. */
export interface HomeMember {
  isCompany: boolean
  /** The signed-in user's own page, with his tools in place of the friend actions. */
  isOwn: boolean
}

export const homeMembers = {
  pIndex: { isCompany: false, isOwn: true },
  eIndex: { isCompany: true, isOwn: true },
  pFriendIndex: { isCompany: false, isOwn: false },
  eFriendIndex: { isCompany: true, isOwn: false },
} satisfies Record<string, HomeMember>
