import { type ComponentType, useState } from 'react';
import { displayNameOf } from '../context';
import type { PubsubMessage } from '../core';
import { type SubscriptionStatus, useLatestPubsubMessage } from './latest-message';

export interface PubsubTopicEntry<Props> {
  topic: string | ((props: Props) => string);
  skip?: boolean | ((props: Props) => boolean);
  skipMessage?(message: PubsubMessage, props: Props): boolean;
  jitterMSMax?: number;
  /** The name in `pubsub.messages` of each message type; "*" takes any type. A message without a name is dropped. */
  mapMessageTypesToProps: Readonly<Record<string, string>>;
}

export interface PubsubProps {
  pubsub: {
    messages: Record<string, PubsubMessage>;
    /** Subscription statuses by topic. An entry stays after its subscription ends. */
    status: Record<string, SubscriptionStatus>;
  };
}

/** Wraps a component so that it receives the latest messages of several topics as the prop `pubsub`. */
export function withPubsub<Own extends object>(topicEntries: readonly PubsubTopicEntry<Own>[]) {
  const entries = [...topicEntries];
  return (Component: ComponentType<Own & PubsubProps>): ComponentType<Own> => {
    function WithPubsub(props: Own) {
      // Accumulated across renders: a message stays under its name when one of another type arrives.
      const [{ messages, status, lastNames }] = useState(() => ({
        messages: {} as PubsubProps['pubsub']['messages'],
        status: {} as PubsubProps['pubsub']['status'],
        lastNames: [] as (string | undefined)[],
      }));

      for (const [index, entry] of entries.entries()) {
        const { skipMessage, jitterMSMax, mapMessageTypesToProps: names } = entry;
        const skip = typeof entry.skip === 'function' ? entry.skip(props) : (entry.skip ?? false);
        const topic = skip ? '' : typeof entry.topic === 'function' ? entry.topic(props) : entry.topic;
        // biome-ignore lint/correctness/useHookAtTopLevel: the entries are fixed, and so is the order of the hooks
        const [message, topicStatus] = useLatestPubsubMessage(topic, {
          skip,
          jitterMSMax,
          skipMessage: skipMessage && ((candidate) => skipMessage(candidate, props)),
        });

        const type = message?.type ?? '';
        const name = Object.hasOwn(names, type) ? names[type] : names['*'];
        const lastName = name ?? lastNames[index];
        lastNames[index] = lastName;
        if (message && name) messages[name] = message;
        else if (!message && lastName) delete messages[lastName];
        if (topicStatus && topic) status[topic] = topicStatus;
      }

      return <Component {...props} pubsub={{ messages: { ...messages }, status: { ...status } }} />;
    }
    WithPubsub.displayName = `withPubsub(${displayNameOf(Component)})`;
    return WithPubsub;
  };
}
