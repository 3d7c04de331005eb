export * from './chat-ahead';
export * from './input-surface';
export * from './keyboard-dismiss-guard';
export {
  isOwnKeyboardEvent,
  mountKeyboardOverlap,
  overlapForEventFrame,
  useKeyboardAbsentOnResume,
  useSettledKeyboardOverlap,
} from './keyboard-room';
export * from './message-region-lift';
export * from './tray-keyboard-handoff';
