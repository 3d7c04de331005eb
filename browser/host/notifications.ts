import { HOST_EVENTS } from '#app/host';
import { addHostSwitches, emitHostEvent, playHostModule } from './registry';

declare global {
  interface VexoraHost {
    /** Turns the app's notifications on or off in the phone's settings. */
    setNotificationsAllowed(isAllowed: boolean): void;
  }
}

const DENIED_KEY = 'host/notifications-denied';

function getState() {
  const isAllowed = localStorage.getItem(DENIED_KEY) === null;
  return { systemEnabled: isAllowed, pushEnabled: isAllowed };
}

function setNotificationsAllowed(isAllowed: boolean): void {
  if (isAllowed) localStorage.removeItem(DENIED_KEY);
  else localStorage.setItem(DENIED_KEY, 'true');
  emitHostEvent(HOST_EVENTS.notificationsChanged, getState());
}

/** The notification permission, with the browser's own dialog as the phone's prompt. */
export function playNotifications(): void {
  playHostModule('VexoraRNNotifications', {
    getSystemState: async () => getState(),
    requestPermission() {
      setTimeout(() => {
        if (confirm('Allow Vexora to send you notifications?')) setNotificationsAllowed(true);
      });
    },
  });
  addHostSwitches({ setNotificationsAllowed });
}
