export { channelSalesOf } from './channel-sales';
export { createOpenViewerList, startMinimizeTheatre } from './controls-actions';
export { useWarmPreloadAdoptionFailureReporter, useWarmPreloadLatencyReporter } from './latency-reports';
export { useLeaveByBackButton, useLeaveTheatre } from './leave';
export {
  type LiveTheatre,
  LiveTheatreContexts,
  useHasVideo,
  useIsStreamBlocked,
  useLiveTheatre,
} from './live-theatre';
export { LiveTheatreProvider } from './provider';
export { useChatIdentityGate } from './use-chat-access';
export { useRestart } from './use-restart';
export { type ChannelBasics, useTheatreChannel } from './use-theatre-channel';
export type { TheatrePlayerHandle } from './use-theatre-playback';
export { SUBSCRIBERS_ONLY, type SupportButtonState } from './use-theatre-viewer';
