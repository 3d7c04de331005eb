// No page shows these pieces yet. They run at /wv/dev-only-page?scene=chat. What the app shows is in `app/`.

export { extensionPath, manageExtensionsPath } from './extension-paths';
export { useFirstRunPrompt } from './first-run-prompt';
export {
  DEFAULT_GIF_PICKER_ROLLOUT,
  GIF_PICKER_ROLLOUT,
  useChannelGifPickerConfig,
  useGifPickerAllowlist,
  useGifPickerSecondTier,
} from './gif-picker';
export {
  type ChatInputValue,
  ChatInputValueContext,
  ChatInputValueProvider,
  withChatInputValue,
} from './input-context';
export { CreatorChatOptInModal, type CreatorChatOptInModalProps } from './opt-in-modal';
export { trackStagemateFirstRunAction, useStagemateSession } from './stagemate';
export { whisperLimit, whisperThreadID, whisperThreadOpened } from './whispers';
