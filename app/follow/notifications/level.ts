export const NOTIFICATION_LEVELS = ['PERSONALIZED', 'ALWAYS', 'LIVE_UP_ONLY', 'NEVER'] as const;
export type NotificationLevel = (typeof NOTIFICATION_LEVELS)[number];

/** The level that a follow's settings stand for. A state that this version doesn't know reads as the default. */
export function notificationLevel(settings: {
  isEnabled?: boolean | null;
  followsSettingState?: string | null;
}): NotificationLevel {
  if (!settings.isEnabled) return 'NEVER';
  return NOTIFICATION_LEVELS.find((level) => level === settings.followsSettingState) ?? 'PERSONALIZED';
}
