// No page shows these pieces yet. They run at /wv/dev-only-page?scene=chat. What the app shows is in `app/`.

export { ChatPrivateCalloutActions } from './actions';
export {
  PrivateCalloutProgressContext,
  PrivateCalloutVisibleContext,
  usePrivateCalloutProgress,
} from './card-contexts';
export { ChatPrivateCallout, type ChatPrivateCalloutProps } from './chat-private-callout';
export { emoteLevelingCollectionCallout, type PrivateCalloutEntry, PrivateCalloutEventType } from './entries';
export {
  PrivateCalloutQueueContext,
  PrivateCalloutQueueProvider,
  type PrivateCalloutQueueValue,
  withPrivateCalloutQueue,
} from './queue-context';
export {
  trackCalloutAction,
  trackCalloutClick,
  trackCalloutEligibilityDecision,
  trackCalloutImpression,
} from './tracking';
export { CalloutClickType, CalloutTrackingAction, CalloutTrackingType, CalloutUIContext } from './vocabulary';
