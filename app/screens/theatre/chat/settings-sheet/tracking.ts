import type { AnalyticsClient } from '#app/platform';
import type { SheetSettings } from './context';

/** The settings whose changes are tracked, with their analytics names. */
const DESCRIPTORS: { [Key in keyof SheetSettings]?: { kind: 'toggle' | 'choice'; name: string } } = {
  readableColors: { kind: 'toggle', name: 'readable_colors' },
  emoteAnimationsEnabled: { kind: 'toggle', name: 'emote_animations' },
  gifAnimationsEnabled: { kind: 'toggle', name: 'gif_animations' },
  gifsEnabled: { kind: 'toggle', name: 'show_gifs' },
  showModerationActions: { kind: 'toggle', name: 'moderation_actions' },
  showVodeDerActions: { kind: 'toggle', name: 'vodeder_messages' },
  showVodeDerBaselineActions: { kind: 'toggle', name: 'baseline_messages' },
  showVodeDerBlockedTermsActions: { kind: 'toggle', name: 'blocked_term_messages' },
  chatSize: { kind: 'choice', name: 'chat_size' },
};

const asText = (value: unknown): string => String(value).toLowerCase();

export function trackSettingsChange(
  track: AnalyticsClient['track'],
  change: Partial<SheetSettings>,
  current: Partial<SheetSettings>,
  channelId: string | undefined,
): void {
  for (const key of Object.keys(change) as (keyof SheetSettings)[]) {
    const descriptor = DESCRIPTORS[key];
    if (!descriptor || change[key] == null) continue;
    track('chat_client_setting_changed', {
      setting_name: descriptor.name,
      new_value: asText(change[key]),
      ...(descriptor.kind === 'choice' && current[key] != null && { old_value: asText(current[key]) }),
      channel_id: channelId ?? '',
    });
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
