export { BadgeProgressAnimation } from './badge-progress-animation';
export { TieredSubscriptionsBalloonContent } from './balloons';
export { runLoopWhileForegrounded } from './foreground-loop';
export { LockedEmoteCard } from './locked-emote-card';
export { useIsStill } from './motion';
export { RadialGlowPulse } from './radial-glow';
export { SparkleBurst } from './sparkle-burst';
