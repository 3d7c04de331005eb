export {
  type ChatInputData,
  ChatInputDataContext,
  ChatInputDataProvider,
  useChatInputData,
} from './chat-input-data';
export type { ChatIdentityRecord } from './use-chat-identity';
