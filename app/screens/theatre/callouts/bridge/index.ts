export { type CalloutChatBridge, chatInputTextOf } from './bridge';
export { CalloutBridgeProvider, useCalloutChatBridge, useServeCalloutChatBridge } from './provider';
export { useCalloutChannelKey } from './session';
export { VIEWER_MILESTONES_SHARE_STREAK_NOTIFICATION, watchStreakShareOf } from './watch-streak';
