import { createListeners } from '#app/platform';

export interface SimulatorSnapshot {
  /** The channel of the first registration. */
  channelID: string | null;
  kinds: readonly string[];
}

export interface SimulatorResult {
  kind: string;
  fired: boolean;
}

interface Registration<Payload> {
  token: object;
  /** Returns whether the payload was meant for this simulator. */
  handler(payload: Payload): boolean;
  channelID: string | undefined;
}

/** A registry of mounted simulators, one for each kind, through which the tools reach the open theatre. */
export function createSimulatorController<Payload>() {
  const registrations = new Map<string, Registration<Payload>>();
  let listeners = createListeners<[SimulatorSnapshot]>();

  function getSnapshot(): SimulatorSnapshot {
    const [first] = registrations.values();
    return { channelID: first?.channelID ?? null, kinds: [...registrations.keys()] };
  }

  return {
    getSnapshot,
    subscribe: (listener: (snapshot: SimulatorSnapshot) => void) => listeners.add(listener),
    register(
      token: object,
      kind: string,
      handler: (payload: Payload) => boolean,
      channelID: string | undefined,
    ): () => void {
      registrations.set(kind, { token, handler, channelID });
      listeners.notify(getSnapshot());
      return () => {
        // The next theatre may mount before this one unmounts.
        if (registrations.get(kind)?.token !== token) return;
        registrations.delete(kind);
        listeners.notify(getSnapshot());
      };
    },
    request: (payload: Payload): SimulatorResult[] =>
      [...registrations].map(([kind, { handler }]) => ({ kind, fired: handler(payload) })),
    __resetForTest(): void {
      registrations.clear();
      listeners = createListeners();
    },
  };
}

/** A registry with one kind of simulator, which takes every request. */
export function createSingleSimulatorRegistry(kind: string) {
  const controller = createSimulatorController<string>();
  return {
    register(token: object, handler: (name: string) => void, channelID: string): () => void {
      const take = (name: string) => {
        handler(name);
        return true;
      };
      return controller.register(token, kind, take, channelID);
    },
    /** Returns whether a simulator was there to ask. */
    request: (name: string): boolean => controller.request(name).length > 0,
    getChannelID: (): string | null => controller.getSnapshot().channelID,
    subscribe: controller.subscribe,
    __resetForTest: controller.__resetForTest,
  };
}
