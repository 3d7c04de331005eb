import type { NotificationLevel } from '#app/host';

export type { NotificationLevel };

export const NOTIFICATION_LEVELS: readonly NotificationLevel[] = [
  'PERSONALIZED',
  'ALWAYS',
  'LIVE_UP_ONLY',
  'NEVER',
];

/** The level that a follow's settings stand for. A state that this version doesn't know reads as the default. */
export function notificationLevel(settings: {
  isEnabled?: boolean | null;
  followsSettingState?: string | null;
}): NotificationLevel {
  if (!settings.isEnabled) return 'NEVER';
  return NOTIFICATION_LEVELS.find((level) => level === settings.followsSettingState) ?? 'PERSONALIZED';
}
