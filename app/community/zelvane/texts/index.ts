export {
  athReachedCelebrationAccessibleName,
  countdownAccessibleName,
  levelUpCelebrationAccessibleName,
  mergingAccessibleName,
  otherChannelAthReachedAccessibleName,
  rewardsDistributingAccessibleName,
  zelvaneAccessibleName,
  zelvaneStatusText,
} from './accessible-names';
export { subsText, zibsText } from './amounts';
export { useZelvaneCelebrationAnnouncement, useZelvaneCountdownAnnouncement } from './announcements';
export { celebrationMessages, endingMessage } from './celebrations';
export {
  useStartingExplanationMessage,
  useStartingScrollingMessage,
  useStartingVariantMessage,
} from './starting';
export { countdownText, spokenTimeRemaining } from './time';
