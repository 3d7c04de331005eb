export { type CalloutChatBridge, chatInputTextOf } from './bridge';
export { CalloutBridgeProvider, useCalloutChatBridge, useServeCalloutChatBridge } from './provider';
export { useCalloutChannelKey } from './session';
export { watchStreakShareOf } from './watch-streak';
