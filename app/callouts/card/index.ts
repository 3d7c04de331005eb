export { ChatPrivateCallout } from './chat-private-callout';
export { CalloutCountdown, type CalloutTimeout } from './countdown-bar';
export { useCalloutEnterFade } from './enter-fade';
export { CalloutCloseButton, CalloutFrame } from './frame';
export {
  PrivateCalloutVisibilityContext,
  shouldShowCalloutQueue,
  useCalloutProgressAnnouncement,
} from './visibility';
