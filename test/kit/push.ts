import type { PushClient, PushStream } from '#app/pubsub/client';

/** A push client whose messages and states are sent by hand. */
export function createTestPush() {
  const listeners = new Map<string, Set<(value: never) => void>>();
  const stream = <T>(key: string): PushStream<T> => ({
    subscribe(listener) {
      const own = (value: T) => listener(value);
      const all = listeners.get(key) ?? new Set();
      listeners.set(key, all.add(own));
      return { unsubscribe: () => void all.delete(own) };
    },
  });
  const tell = (key: string, value: unknown) => {
    for (const listener of [...(listeners.get(key) ?? [])]) listener(value as never);
  };
  const client: PushClient = {
    getTopic: (name) => ({ messages$: stream(name), status$: stream(`status of ${name}`) }),
  };
  return {
    client,
    /** Sends a message to a topic, which is given as its builder returns it. */
    send: ({ topic }: { topic: string | null }, payload: unknown) => tell(topic ?? '', payload),
    setStatus: ({ topic }: { topic: string | null }, status: string) => tell(`status of ${topic}`, status),
    /** How many listen to the topic's messages. */
    listenersOf: ({ topic }: { topic: string | null }) => listeners.get(topic ?? '')?.size ?? 0,
  };
}
