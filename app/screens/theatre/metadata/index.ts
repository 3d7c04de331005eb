export type { MetadataChannel } from './channel-metadata';
export { useRecommendedFollowNudge } from './nudge';
export {
  GiftButton,
  resolveSupportButtons,
  SubscribeButton,
  SupportActionRow,
  type SupportActionRowProps,
  type SupportButtonSpec,
  type SupportButtonState,
  type ViewerSupportProps,
} from './support';
export type { TheatreMetadataProps } from './theatre-metadata-card';
export { TheatreMetadataSlot } from './theatre-metadata-slot';
export { TheatreViewerCount, viewerCountOf } from './viewer-count';
