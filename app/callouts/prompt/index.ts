export { ChatPromptCalloutCopy } from './copy';
export {
  CHAT_PROMPT_ART_SIZE,
  CHAT_PROMPT_BANNER_THICKNESS,
  ChatPromptCard,
  type ChatPromptCardPage,
} from './prompt-card';
