export { MilestoneShareStatus, WatchStreakMissedStreamState } from './query';
export { useWatchStreakRecoverySecondsRemaining } from './recovery-countdown';
export { useShareMilestone, useWatchStreakShareComposer, type WatchStreakShareParams } from './share';
export { useWatchStreakData, type WatchStreakData } from './streak-data';
export { useWatchStreakPill } from './streak-pill';
