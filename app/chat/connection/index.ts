export type * from './chat-client';
export * from './handlers';
export * from './local-echo';
export * from './not-sent';
export * from './presence';
export * from './session';
export * from './socket';
