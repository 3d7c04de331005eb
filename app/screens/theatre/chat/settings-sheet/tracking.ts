import type { AnalyticsClient } from '#app/platform';
import type { SheetSettings } from './context';

/** Reports a changed switch by its analytics name. */
export const trackToggle = (
  track: AnalyticsClient['track'],
  name: string,
  isOn: boolean,
  channelId: string | undefined,
): void =>
  track('chat_client_setting_changed', {
    setting_name: name,
    new_value: String(isOn),
    channel_id: channelId ?? '',
  });

/** The analytics names of the switches in `SheetSettings`. */
const NAMES: { [Key in keyof SheetSettings]?: string } = {
  emoteAnimationsEnabled: 'emote_animations',
  gifAnimationsEnabled: 'gif_animations',
  gifsEnabled: 'show_gifs',
  showModerationActions: 'moderation_actions',
  showVodeDerActions: 'vodeder_messages',
  showVodeDerBaselineActions: 'baseline_messages',
  showVodeDerBlockedTermsActions: 'blocked_term_messages',
};

export function trackSettingsChange(
  track: AnalyticsClient['track'],
  change: Partial<SheetSettings>,
  current: Partial<SheetSettings>,
  channelId: string | undefined,
): void {
  for (const key of Object.keys(change) as (keyof SheetSettings)[]) {
    const name = NAMES[key];
    const value = change[key];
    if (name && typeof value === 'boolean') trackToggle(track, name, value, channelId);
  }
  if (change.chatFiltersEnabled === undefined && change.chatFilterCategories === undefined) return;
  const categories = change.chatFilterCategories ?? current.chatFilterCategories;
  track('chat_filter_settings_changed', {
    chat_filter_is_active: change.chatFiltersEnabled ?? current.chatFiltersEnabled ?? false,
    from_menu: 'other',
    toggle_aggressive_language: categories?.A ?? false,
    toggle_explicit_language: categories?.S ?? false,
    toggle_identity_language: categories?.I ?? false,
    toggle_profane_language: categories?.P ?? false,
  });
}
