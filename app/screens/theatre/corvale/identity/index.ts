export { CorvaleChannelName } from './channel-name';
export { CorvaleCollavatar } from './collavatar';
export { CORVALE_HOLD_CLEARED, useCorvaleHoldClearsScreen } from './hold-clears-screen';
export { CorvaleIdentityBand } from './identity-band';
export { resolveCorvaleLeaderboardPlacement } from './leaderboard-placement';
export { CorvaleSplitViewMetadataBar } from './split-view-bar';
export { CorvaleSupportActionRow, useCorvaleSupportButtons } from './support';
