import type { PushClient, PushStream } from '#app/pubsub/client';
import { OTHER_CHANNEL, OTHER_VIEWER } from './world';

/** Topics that carry messages about several channels or users, and the fields that say which one. */
const SUBJECTS = [
  { topics: /user|zelvane-reward/, field: /^channel_?id$/i, other: OTHER_CHANNEL },
  { topics: /moderation-actions/, field: /^target_user_id$/, other: OTHER_VIEWER },
];

/** The same message about somebody else, with other ids and numbers; null if the topic is about one only. */
function aboutAnother(topic: string, payload: unknown): unknown {
  const subject = SUBJECTS.find(({ topics }) => topics.test(topic));
  let isNamed = false;
  const text = JSON.stringify(payload, (key, value) => {
    if (typeof value === 'number') return value + 1;
    if (typeof value !== 'string') return value;
    if (!subject?.field.test(key)) return key === 'id' ? `other-${value}` : value;
    isNamed = true;
    return subject.other.id;
  });
  return isNamed ? JSON.parse(text) : null;
}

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
    /**
     * Sends a message to a topic, which is given as its builder returns it. If the topic carries messages about several
     * channels or users, the same about another one arrives before and after it, and must not show.
     */
    send({ topic }: { topic: string | null }, payload: unknown) {
      const other = topic && aboutAnother(topic, payload);
      if (other) tell(topic, other);
      tell(topic ?? '', payload);
      if (other) tell(topic, other);
    },
    setStatus: ({ topic }: { topic: string | null }, status: string) => tell(`status of ${topic}`, status),
    /** How many listen to the topic's messages. */
    listenersOf: ({ topic }: { topic: string | null }) => listeners.get(topic ?? '')?.size ?? 0,
  };
}
