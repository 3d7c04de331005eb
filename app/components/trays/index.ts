export * from './heights';
export * from './portrait-keyboard-height';
