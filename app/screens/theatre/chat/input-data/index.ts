export {
  type ChatInputData,
  ChatInputDataContext,
  ChatInputDataProvider,
  useChatInputData,
} from './chat-input-data';
