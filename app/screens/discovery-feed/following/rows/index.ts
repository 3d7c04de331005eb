export { useFollowingCardTracking } from './card-tracking';
export { TrackedFollowingChannelRow } from './channel-row';
export { ChannelAvatar } from './collaboration';
export { type ImageSettlers, RowLatency } from './image-gates';
export { CATEGORY_A11Y_LABEL, formatViewers, rowMessages } from './messages';
export { LiveModChannelRow } from './mod-channel-row';
export { PressableRow, type RowAction } from './pressable-row';
export { CategoryLink, NameLine, SectionHeading } from './row-parts';
export type { FollowingLiveStream } from './stream';
