import {
  defineMessages,
  type IconComponent,
  IconNotificationBell,
  IconNotificationBellFilled,
  IconNotificationBellOff,
  IconNotificationPersonalized,
} from '#app/components';

export const NOTIFICATION_LEVELS = ['PERSONALIZED', 'ALWAYS', 'LIVE_UP_ONLY', 'NEVER'] as const;
export type NotificationLevel = (typeof NOTIFICATION_LEVELS)[number];

export const NOTIFICATION_GLYPH: Record<NotificationLevel, IconComponent> = {
  PERSONALIZED: IconNotificationPersonalized,
  ALWAYS: IconNotificationBellFilled,
  LIVE_UP_ONLY: IconNotificationBell,
  NEVER: IconNotificationBellOff,
};

export const levelMessages = defineMessages({
  PERSONALIZED: { id: 'NotificationLevel.personalized', defaultMessage: 'Picked for me' },
  ALWAYS: { id: 'NotificationLevel.always', defaultMessage: 'Always' },
  LIVE_UP_ONLY: { id: 'NotificationLevel.liveUpOnly', defaultMessage: 'When going live' },
  NEVER: { id: 'NotificationLevel.never', defaultMessage: 'Never' },
});

/** The level that a follow's settings stand for. A state that this version doesn't know reads as the default. */
export function notificationLevel(settings: {
  isEnabled?: boolean | null;
  followsSettingState?: string | null;
}): NotificationLevel {
  if (!settings.isEnabled) return 'NEVER';
  return NOTIFICATION_LEVELS.find((level) => level === settings.followsSettingState) ?? 'PERSONALIZED';
}
