export * from './chat-replies';
export * from './reply-parent-preview';
export * from './thread-overlay';
export * from './thread-rows';
export * from './thread-view';
export * from './use-thread-replies';
