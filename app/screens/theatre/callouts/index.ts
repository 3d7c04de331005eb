export { CalloutBridgeProvider, useCalloutChannelKey, watchStreakShareOf } from './bridge';
export { LandscapeCalloutOverlay } from './landscape-overlay';
export { MobilePrivateCalloutQueue } from './queue';
export { CalloutServices } from './services';
