export { useHeldWhileKeyboardOnScreen } from './keyboard-hold';
export {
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
export { aspectRatioOf, CORVALE_PORTRAIT_ASPECT_RATIO, resolveCorvaleViewMode } from './view-mode';
