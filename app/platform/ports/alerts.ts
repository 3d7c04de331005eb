import { createPort } from '../port';

export interface SystemAlertButton {
  text: string;
  style?: 'cancel' | 'destructive';
  onPress?(): void;
}

export interface SystemAlert {
  title: string;
  message?: string;
  /** The alert's buttons, at most three. Without any, the system shows "OK". */
  buttons?: SystemAlertButton[];
  /** By default the back action closes the alert and counts as its cancel button. */
  dismissible?: boolean;
}

/** The system's modal alerts. An alert outlives the component that showed it. */
export interface Alerts {
  show(alert: SystemAlert): void;
}

export const cancelButtonOf = ({ buttons }: SystemAlert): SystemAlertButton | undefined =>
  buttons?.find(({ style }) => style === 'cancel');

/** Alerts that are only recorded: the default without a device, and what tests read. */
export function createMemoryAlerts() {
  const shown: SystemAlert[] = [];
  return { shown, show: (alert: SystemAlert) => void shown.push(alert) };
}

export const alerts = createPort<Alerts>(createMemoryAlerts());
