import {
  createHostEmitter,
  HOST_EVENTS,
  type HOST_NAVIGATION_MODULE,
  type Host,
  type HostEvent,
  type HostModule,
  type HostNavigationModule,
} from '#app/host';

declare global {
  /** The host's switches, for tests and the console. A file that adds one declares it on this interface. */
  interface VexoraHost {
    /** Fires a host event by hand: `vexoraHost.emit('feedVisibility', { visible: false })`. */
    emit(event: string, payload?: unknown): void;
    /** The events with a short name. The others go by their full names. */
    events: string[];
  }
  interface Window {
    vexoraHost: VexoraHost;
  }
}

const modules = new Map<string, HostModule>();
// One for all modules: the names of events are unique.
const events = createHostEmitter();

/** What some events tell of, by their names. */
const states = new Map<string, () => unknown>();

/** Sends an event's present state to whatever begins to listen: the app may have missed the last change. */
export const repeatState = <Payload>({ name }: HostEvent<Payload>, read: () => Payload): void =>
  void states.set(name, read);

export const browserHost: Host = {
  findModule: (name) => modules.get(name) ?? null,
  eventsOf: () => ({
    addListener(name, listener) {
      const read = states.get(name);
      if (read) setTimeout(() => events.emit({ name }, read()));
      return events.addListener(name, listener);
    },
  }),
};

type MethodsOf<Name> = Name extends typeof HOST_NAVIGATION_MODULE
  ? Partial<HostNavigationModule>
  : HostModule;

/** Plays a module of the phone, or adds methods to one. The app's substitutes answer for missing methods. */
export function playHostModule<Name extends string>(name: Name, methods: MethodsOf<Name>): void {
  modules.set(name, Object.assign(modules.get(name) ?? {}, methods));
}

/** What an event takes beside its name. */
type PayloadOf<Payload> = undefined extends Payload ? [] : [payload: Payload];

export const emitHostEvent = <Payload>(event: HostEvent<Payload>, ...[payload]: PayloadOf<Payload>): void =>
  events.emit(event, payload);

/** Emits an event as a phone does in response to a call: after the caller has returned. */
export const answerWithEvent = <Payload>(event: HostEvent<Payload>, ...payload: PayloadOf<Payload>): void =>
  void setTimeout(() => emitHostEvent(event, ...payload), 0);

/** Emits an event by its key in `HOST_EVENTS`, or by its full name. */
export const emitByName = (name: string, payload?: unknown): void =>
  events.emit(Object.entries(HOST_EVENTS).find(([key]) => key === name)?.[1] ?? { name }, payload);

/** Puts switches on `window.vexoraHost`. */
export function addHostSwitches(switches: Partial<VexoraHost>): void {
  window.vexoraHost = Object.assign(window.vexoraHost ?? {}, switches);
}
