import { bindHostModule, subscribeToHost } from './binding';
import { HOST_EVENTS } from './events';
import { asRecord, type SystemNotificationsState } from './payloads';

/** Which notifications of a channel its follower gets. */
export type NotificationLevel = 'PERSONALIZED' | 'ALWAYS' | 'LIVE_UP_ONLY' | 'NEVER';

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
  requestPermission(level: NotificationLevel): void;
}

/** The phone's permission to show notifications. */
const host = bindHostModule({
  name: 'VexoraRNNotifications',
  methods: { getSystemState: 'promise', requestPermission: 'nothing' },
  substitute: {
    getSystemState: async (): Promise<SystemNotificationsState | null> => null,
    /**
     * Shows the phone's prompt or, after a refusal, its settings. If only `pushEnabled` is false, shows the host's own setting.
     * `level` is the notifications that the viewer chose. They are set once the event allows them.
     */
    requestPermission(_level: NotificationLevel) {},
  },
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
  subscribe(_event, handler) {
    const subscription = subscribeToHost(HOST_EVENTS.notificationsChanged, (payload) =>
      handler(parseState(payload)),
    );
    return () => subscription.remove();
  },
  getSystemState: async () => parseState(await host.getSystemState()),
  requestPermission: (level) => host.requestPermission(level),
};
