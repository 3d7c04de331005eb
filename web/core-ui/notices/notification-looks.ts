/*
 * Holds the icon, label, colours and button variant of each notification type in one table, from
 * which the figure, the message, the actions and the panel take their looks. The `Record` type
 * makes the compiler demand a complete entry for every notification type.
 */
import { formatMessage } from '#web/platform';
import type { UtilityButtonVariant } from '../buttons';
import {
  type SourceIcon,
  SourceIconNotificationError,
  SourceIconNotificationInfo,
  SourceIconNotificationSuccess,
  SourceIconNotificationWarning,
} from '../icons';
import type { ColorTokenName, NotificationType } from '../theme';

interface NotificationLook {
  /**
   * A function, so that the text is formatted when it is needed and not once when the module
   * loads.
   */
  label(): string;
  icon: SourceIcon;
  /**
   * The colours are token names, which the components turn into CSS values with `colorToken`.
   */
  iconColor: ColorTokenName;
  linkColor: ColorTokenName;
  borderColor: ColorTokenName;
  buttonVariant: UtilityButtonVariant;
}

const OWNER = { _: 'NotificationFigure' };

export const NOTIFICATION_LOOKS: Record<NotificationType, NotificationLook> = {
  error: {
    label: () => formatMessage('Error', OWNER),
    icon: SourceIconNotificationError,
    iconColor: 'color-fill-alert',
    linkColor: 'color-text-alert',
    borderColor: 'color-border-error-decorative',
    buttonVariant: 'destructive',
  },
  info: {
    label: () => formatMessage('Info', OWNER),
    icon: SourceIconNotificationInfo,
    iconColor: 'color-fill-info',
    linkColor: 'color-text-info',
    borderColor: 'color-border-info-decorative',
    buttonVariant: 'info',
  },
  success: {
    label: () => formatMessage('Success', OWNER),
    icon: SourceIconNotificationSuccess,
    iconColor: 'color-fill-success',
    linkColor: 'color-text-success',
    borderColor: 'color-border-success-decorative',
    buttonVariant: 'success',
  },
  warning: {
    label: () => formatMessage('Warning', OWNER),
    icon: SourceIconNotificationWarning,
    iconColor: 'color-fill-warn',
    linkColor: 'color-text-warn',
    borderColor: 'color-border-warn-decorative',
    buttonVariant: 'warning',
  },
};

/**
 * Without a type the result is undefined, so callers can pass an optional type straight through.
 */
export const useNotificationTypeLabel = (type?: NotificationType) => type && NOTIFICATION_LOOKS[type].label();
