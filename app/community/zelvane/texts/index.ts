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
export { useZelvaneCelebrationAnnouncement, useZelvaneCountdownAnnouncement } from './announcements';
export { countdownText, spokenTimeRemaining } from './time';
