export { InputSurfaceProvider, useClaimComposerKeyboard, useInputSurfaceSelector } from './input-surface';
export { useKeyboardDismissGuard } from './keyboard-dismiss-guard';
export {
  isOwnKeyboardEvent,
  mountKeyboardOverlap,
  overlapForEventFrame,
  useKeyboardAbsentOnResume,
  useSettledKeyboardOverlap,
} from './keyboard-room';
export { MessageRegionLift } from './message-region-lift';
export { useComposerTrayKeyboardHandoff, useTrayRoom } from './tray-keyboard-handoff';
