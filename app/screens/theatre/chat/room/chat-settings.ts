import type { VodeDerLine } from '#app/chat';
import { type ViewerChatFilterSettings, viewerChatFilterSettings } from '#app/settings';
import { changeStorageValue, createStorageKey, setStorageValue, useStorage } from '#app/storage';

/** Which of the messages that VodeDer has caught a moderator sees. */
export const caughtMessageSettings = createStorageKey('caughtMessageSettings', {
  showVodeDerActions: true,
  showVodeDerBaselineActions: true,
  showVodeDerBlockedTermsActions: true,
});
export const showsModerationActions = createStorageKey('showsModerationActions', true);

type CaughtMessageSettings = typeof caughtMessageSettings.defaultValue;

export interface ChatSettings extends CaughtMessageSettings {
  chatFiltersEnabled: boolean;
  chatFilterCategories: ViewerChatFilterSettings['categories'];
  showModerationActions: boolean;
}

const CAUGHT_MESSAGE_FIELDS = Object.keys(
  caughtMessageSettings.defaultValue,
) as (keyof CaughtMessageSettings)[];

/** The viewer's chat settings, as they are stored. */
export function useChatSettings(): ChatSettings {
  const filters = useStorage(viewerChatFilterSettings).value;
  const caughtMessages = useStorage(caughtMessageSettings).value;
  const showModerationActions = useStorage(showsModerationActions).value;
  return {
    ...caughtMessages,
    showModerationActions,
    chatFiltersEnabled: filters.enabled,
    chatFilterCategories: filters.categories,
  };
}

/** Stores those of the viewer's chat settings that a change names. */
export function applyChatSettingsChange(patch: Partial<ChatSettings>): void {
  const { chatFiltersEnabled, chatFilterCategories, showModerationActions } = patch;
  if (chatFiltersEnabled !== undefined || chatFilterCategories !== undefined) {
    changeStorageValue(viewerChatFilterSettings, (stored) => ({
      enabled: chatFiltersEnabled ?? stored.enabled,
      categories: chatFilterCategories ?? stored.categories,
    }));
  }
  const changed = CAUGHT_MESSAGE_FIELDS.filter((field) => patch[field] !== undefined);
  if (changed.length > 0) {
    const changes = Object.fromEntries(changed.map((field) => [field, patch[field]]));
    changeStorageValue(caughtMessageSettings, (stored) => ({ ...stored, ...changes }));
  }
  if (showModerationActions !== undefined) setStorageValue(showsModerationActions, showModerationActions);
}

const SETTING_BY_REASON = {
  vodeder: 'showVodeDerActions',
  baseline: 'showVodeDerBaselineActions',
  blockedterm: 'showVodeDerBlockedTermsActions',
  privateblockedterm: 'showVodeDerBlockedTermsActions',
} as const;

/** Whether a moderator's filters let a held message through for review. */
export const isVodeDerQueueable = (line: VodeDerLine, settings: CaughtMessageSettings): boolean =>
  settings[SETTING_BY_REASON[line.caughtReason]];
