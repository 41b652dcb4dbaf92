/*
 * Maps message kinds to the components that draw them, in three sets for different chats. Each
 * larger set spreads the one before it, so a kind added to `plainBubbles` reaches all three, and a
 * later entry with the same key would win.
 */
import type { Component } from 'vue'
import { msgTypes } from '@/chat'
import GoodsBubble from './GoodsBubble.vue'
import InvitationCard from './InvitationCard.vue'
import NameCard from './NameCard.vue'
import PhotoBubble from './PhotoBubble.vue'
import RightsCard from './RightsCard.vue'
import TextBubble from './TextBubble.vue'
import TransferCard from './TransferCard.vue'

/** What draws a message, by its kind. */
export type Bubbles = Readonly<Record<number, Component>>

export const plainBubbles: Bubbles = {
  [msgTypes.text]: TextBubble,
  [msgTypes.image]: PhotoBubble,
}

export const shopBubbles: Bubbles = {
  ...plainBubbles,
  [msgTypes.goodsLink]: GoodsBubble,
}

/**
 * A transfer or an invitation shares its component with its result, so that component has to
 * handle both kinds.
 */
export const friendBubbles: Bubbles = {
  ...shopBubbles,
  [msgTypes.card]: NameCard,
  [msgTypes.transfer]: TransferCard,
  [msgTypes.transferResult]: TransferCard,
  [msgTypes.invitation]: InvitationCard,
  [msgTypes.invitationResult]: InvitationCard,
  [msgTypes.rightsCard]: RightsCard,
  [msgTypes.rightsCardTaken]: RightsCard,
}
