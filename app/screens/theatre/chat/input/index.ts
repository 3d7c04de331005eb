export { type ChatAheadSituation, resolveChatAheadPlacement } from './chat-ahead';
export {
  InputSurfaceProvider,
  useClaimComposerKeyboard,
  useInputSurfaceSelector,
  useReleaseComposerKeyboardClaim,
} from './input-surface';
export { useKeyboardDismissGuard } from './keyboard-dismiss-guard';
export {
  isOwnKeyboardEvent,
  mountKeyboardOverlap,
  overlapForEventFrame,
  useKeyboardAbsentOnResume,
  useSettledKeyboardOverlap,
} from './keyboard-room';
export { InputSurfaceSlot, MessageRegionResizeBox, type MessageRegionResizeBoxProps } from './surface-slots';
export { TraySlot } from './tray-slot';
export { type ChatInput, useChatInput, useCloseTray, useTheatreChatTrayState } from './use-chat-input';
