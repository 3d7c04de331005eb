import { createHostEmitter, HOST_EVENTS, type Host, type HostEvent, type HostModule } from '#app/host';

declare global {
  /** The host's switches, for tests and the console. A file that adds one declares it on this interface. */
  interface VexoraHost {
    /** Fires a host event by hand: `vexoraHost.emit('feedVisibility', { visible: false })`. */
    emit: typeof emitHostEvent;
    /** The app shell's events. Those of other modules go by their full names. */
    events: string[];
  }
  interface Window {
    vexoraHost: VexoraHost;
  }
}

const modules = new Map<string, HostModule>();
// One for all modules: the names of events are unique.
const events = createHostEmitter();

export const browserHost: Host = { findModule: (name) => modules.get(name) ?? null, eventsOf: () => events };

/** Plays a module of the phone, or adds methods to one. The app's substitutes answer for missing methods. */
export function playHostModule(name: string, methods: HostModule = {}): void {
  modules.set(name, Object.assign(modules.get(name) ?? {}, methods));
}

export function emitHostEvent(event: HostEvent | (string & {}), payload?: unknown): void {
  events.emit(Object.hasOwn(HOST_EVENTS, event) ? HOST_EVENTS[event as HostEvent] : event, payload);
}

/** Emits an event as a phone does in response to a call: after the caller has returned. */
export const answerWithEvent = (event: HostEvent, payload: object): void =>
  void setTimeout(() => emitHostEvent(event, payload), 0);

/** Puts switches on `window.vexoraHost`. */
export function addHostSwitches(switches: Partial<VexoraHost>): void {
  window.vexoraHost = Object.assign(window.vexoraHost ?? {}, switches);
}
