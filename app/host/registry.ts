import { createListeners, type Subscription } from '#app/platform';
import type { HostEvent } from './events';

/** A module of the native host as the script layer sees it: methods by name. */
export type HostModule = Record<string, unknown>;

/** Events that the host sends. `source` is the module that it announces them with. */
export interface HostEventSource {
  addListener(event: string, listener: (payload: unknown) => void): Subscription;
}

/** Where host modules are found. The phone and the browser page install theirs. */
export interface Host {
  findModule(name: string): HostModule | null;
  /** The source of a module's events; null when it sends none. */
  eventsOf(name: string, module: HostModule): HostEventSource | null;
}

const NO_HOST: Host = { findModule: () => null, eventsOf: () => null };

let host: Host = NO_HOST;

export const currentHost = (): Host => host;

export function installHost(next: Host): void {
  host = next;
}

/** An event source in memory, for substitutes and for hosts played by a page or a test. */
export function createHostEmitter() {
  const listeners = createListeners<[string, unknown]>();
  return {
    addListener: (event: string, listener: (payload: unknown) => void) =>
      listeners.add((sent, payload) => {
        if (sent === event) listener(payload);
      }),
    emit: ({ name }: Pick<HostEvent, 'name'>, payload?: unknown) => listeners.notify(name, payload),
  };
}
