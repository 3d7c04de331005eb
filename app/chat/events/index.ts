export * from './chat-event';
export * from './common';
export type * from './local';
export * from './messages';
export type * from './moderation';
export type * from './notices';
export * from './plans';
