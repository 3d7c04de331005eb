export * from './channel-status-indicator';
export * from './chip';
export * from './content-metadata-tag';
export { useCountdown } from './countdown';
export {
  InFeatureNotification,
  type InFeatureNotificationProps,
} from './in-feature-notification';
export { LoadFailure, loadFailureMessages, PageLoadFailure } from './load-failure';
export * from './logos';
export * from './media-card-stat';
export * from './pill';
export * from './placeholder';
export * from './progress-bar';
export * from './progress-circle';
export { REVEAL_CLIP_TEST_ID, REVEAL_PROBE_TEST_ID } from './reveal-marquee-label';
export * from './user-generated-tag';
export * from './verified-badge';
