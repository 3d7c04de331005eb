export { CorvaleChatReplay } from './chat-replay';
export type { ReplaySource } from './use-replay';
