import { createContext } from 'react';
import type { ValueOf } from './types';

export const NotificationType = {
  Error: 'error',
  Info: 'info',
  Success: 'success',
  Warning: 'warning',
} as const;
export type NotificationType = ValueOf<typeof NotificationType>;

export const LoadingNotificationType = { InfoLoading: 'InfoLoading' } as const;
export type LoadingNotificationType = ValueOf<typeof LoadingNotificationType>;

/** The type of the enclosing in-feature notification, for the links and buttons inside it. */
export const NotificationTypeContext = createContext<NotificationType | undefined>(undefined);
