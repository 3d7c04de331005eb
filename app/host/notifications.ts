import { bindHostModule, subscribeToHost } from './binding';
import { asRecord } from './payloads';

const MODULE = 'VexoraRNNotifications';

export interface SystemNotificationsState {
  /** Whether the phone lets the app show notifications. */
  systemEnabled: boolean;
  pushEnabled: boolean;
}

/** The phone's notification permission. */
export interface NotificationFacility {
  readonly isAvailable: boolean;
  /** Subscribes to changes of the permission. Returns an unsubscribe function. */
  subscribe(
    event: 'systemNotificationsStateChanged',
    handler: (state: SystemNotificationsState) => void,
  ): () => void;
  getSystemState(): Promise<SystemNotificationsState>;
  /** Shows the phone's prompt, or its settings. A granted permission arrives as an event. */
  requestPermission(level: string): void;
}

const host = bindHostModule({
  name: MODULE,
  methods: { getSystemState: 'promise', requestPermission: 'nothing' },
  substitute: { getSystemState: async (): Promise<unknown> => null, requestPermission(_level: string) {} },
});

/** Parses the host's notification state. Notifications count as allowed unless the host says otherwise. */
function parseState(payload: unknown): SystemNotificationsState {
  const { systemEnabled, pushEnabled } = asRecord(payload);
  return { systemEnabled: systemEnabled !== false, pushEnabled: pushEnabled !== false };
}

export const hostNotifications: NotificationFacility = {
  get isAvailable() {
    return !host.isStub;
  },
  subscribe(event, handler) {
    const subscription = subscribeToHost(MODULE, event, (payload) => handler(parseState(payload)));
    return () => subscription.remove();
  },
  getSystemState: async () => parseState(await host.getSystemState()),
  requestPermission: (level) => host.requestPermission(level),
};
