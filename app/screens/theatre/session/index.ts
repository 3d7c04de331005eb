export { NATIVE_CHANNEL_LIVE_QUERY, type TheatreChannel, type TheatreStream } from './channel-query';
export * from './store';
