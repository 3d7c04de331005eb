export { BadgeSetsIndex, badgeVersionsBySet, emptyBadgeSetsIndex, type IndexableBadge } from './badges';
export { MessageTextFragment } from './message-text-fragment';
export {
  ChatMessagePostType,
  ChatMessageType,
  ChatModerationType,
  commandUsageNoticeIDs,
  MessageTokenHighlightType,
  VodeDerMessageOutcome,
} from './message-types';
export { __resetNameColorsForTests, readableNameColor } from './name-color';
export { patternedTextBackground } from './patterned-background';
