export {
  type ChatInputData,
  ChatInputDataContext,
  ChatInputDataProvider,
  useChatInputData,
} from './chat-input-data';
export { useEmotePickerSession } from './picker-session';
export { formatEmoteSectionTitles } from './use-emote-data';
export { useEarnRateRows, useRewardLists } from './use-points-data';
