export { type ChatAheadSituation, resolveChatAheadPlacement } from './chat-ahead';
export {
  InputSurfaceProvider,
  useClaimComposerKeyboard,
  useInputSurfaceSelector,
  useKeyboardAbsentOnResume,
  useReleaseComposerKeyboardClaim,
} from './input-surface';
export { useKeyboardDismissGuard } from './keyboard-dismiss-guard';
export { InputSurfaceSlot, MessageRegionResizeBox, type MessageRegionResizeBoxProps } from './surface-slots';
export { TraySlot } from './tray-slot';
export { type ChatInput, useChatInput, useCloseTray, useTheatreChatTrayState } from './use-chat-input';
