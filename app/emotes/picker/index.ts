export { type ChromeScrollHandlers, CollapsingPickerChrome } from './collapsing-picker-chrome';
export { EmotePickerTray, type EmoteTrayFrameProps } from './emote-picker-tray';
export { FollowerEmoteCallout } from './follower-emote-callout';
export { EmoteUnlockView } from './unlock-view';
export { usePickerMotion } from './use-picker-motion';
