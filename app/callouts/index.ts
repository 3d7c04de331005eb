export {
  calloutEventIDFor,
  PrivateCalloutActionType,
  PrivateCalloutClickType,
  PrivateCalloutContext,
  PrivateCalloutType,
  type TrackedCallout,
  trackPrivateCalloutClick,
  trackPrivateCalloutMessageSend,
  usePrivateCalloutTracking,
} from './analytics';
export {
  CalloutCloseButton,
  CalloutCountdown,
  CalloutFrame,
  ChatPrivateCallout,
  PrivateCalloutVisibilityContext,
  shouldShowCalloutQueue,
  useCalloutEnterFade,
  useCalloutProgressAnnouncement,
} from './card';
export {
  __resetInlineCalloutCtaConsumedStore,
  clearInlineCalloutCtaConsumed,
  spendInlineCalloutCta,
  useInlineCalloutCtaConsumed,
} from './echo-buttons';
export {
  type CalloutEvent,
  type CalloutType,
  type ChatPromptPage,
  creatorAnniversariesCalloutID,
  type DropClaim,
  type DropEarnedReward,
  type GenericCalloutAction,
} from './events';
export { buildShareResubCallout, mockResubEnabled } from './mock-resub';
export {
  acquireCalloutQueue,
  type CalloutEntry,
  type CalloutRuntime,
  CalloutRuntimeContext,
  clearCalloutType,
  closeCallout,
  currentCallout,
  disposeCalloutQueueIfReleasable,
  moveCalloutTypeToFront,
  type NewCallout,
  pushCallout,
  releaseCalloutQueue,
  resetCalloutQueueStoreForTests,
  useCalloutQueue,
  useCalloutRuntime,
  useCalloutWhileTrue,
  useIsCalloutQueued,
} from './queue';
export { type RewardItem, rewardEmotes, rewardSummary, toRewardItem, trovikRewardSummary } from './rewards';
