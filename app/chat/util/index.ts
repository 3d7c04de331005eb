export * from './cheers';
export * from './colors';
export * from './emotes';
export * from './expiring-map';
export * from './flush-scheduler';
export * from './own-messages';
export * from './room-modes';
export * from './text';

/** The most messages kept in a list of recent messages. */
export const MAX_MESSAGES = 200;
