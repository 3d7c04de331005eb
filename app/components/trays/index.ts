export * from './heights';
export * from './portrait-keyboard-height';
export * from './tray-container';
export * from './tray-height';
