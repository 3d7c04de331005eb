export { RtjCallInProvider, useCallInSelector, useCallInStoreApi, useRtjCallIn } from './provider';
export { useCallInState } from './use-call-in-state';
