export { type CountdownBank, remainingMsOf, usePausableCountdown } from './countdown';
export { type CalloutRuntime, CalloutRuntimeContext, useCalloutRuntime } from './runtime';
export {
  acquireCalloutQueue,
  type CalloutEntry,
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
  useCalloutWhileTrue,
  useIsCalloutQueued,
} from './store';
