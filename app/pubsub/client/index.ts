export { PubsubClientProvider, usePubsub, usePubsubOptional } from './context';
export { publishDebugPubsubMessage, withDebugPubsubInjection } from './debug-injection';
export type { ClientFrame, ServerFrame } from './protocol';
export type * from './push-client';
export * from './query-catch-up';
export * from './rejected-payloads';
export * from './stream-state';
export * from './tolvar-client';
export * from './topic-hooks';
