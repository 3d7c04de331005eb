export * from './chat-event';
export * from './common';
export type * from './local';
export type * from './messages';
export type * from './moderation';
export type * from './notices';
export * from './plans';
