export { useHasCorvaleControls } from './has-controls';
export { useHeldWhileKeyboardOnScreen } from './keyboard-hold';
export {
  CORVALE_CLEAR_HEIGHT,
  CORVALE_MIDDLE_HEIGHT,
  CORVALE_TAKES_TOUCHES,
  CORVALE_TOP_ROW_HEIGHT,
  corvaleChatOverlayStyle,
  corvaleChatRoomStyle,
  corvaleCompactPlayerRegionStyle,
  corvaleCompactRootStyle,
  corvalePlayerRegionStyle,
  corvaleSplitChatStyle,
  corvaleStageStyles,
} from './styles';
export { CorvaleThumbnailBackground } from './thumbnail-background';
export { useCorvaleStageTracking } from './tracking';
export {
  aspectRatioOf,
  CORVALE_PORTRAIT_ASPECT_RATIO,
  resolveCorvaleViewMode,
  tallVideoMargin,
} from './view-mode';
