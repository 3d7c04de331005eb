import {
  defineMessages,
  type IconComponent,
  IconNotificationBell,
  IconNotificationBellFilled,
  IconNotificationBellOff,
  IconNotificationPersonalized,
} from '#app/components';
import type { NotificationLevel } from './level';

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
