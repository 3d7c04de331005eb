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

/** The value of an entry's option, which may be a function of the props. */
const resolveOption = <Value extends string | boolean | undefined, Props>(
  option: Value | ((props: Props) => Value),
  props: Props,
): Value => (typeof option === 'function' ? option(props) : option);

/** Subscribes to an entry's topic, unless the props skip it. */
function useTopicEntry<Props>(entry: PubsubTopicEntry<Props>, props: Props) {
  const { skipMessage, jitterMSMax } = entry;
  const skip = resolveOption(entry.skip, props);
  const topic = skip ? '' : resolveOption(entry.topic, props);
  const [message, status] = useLatestPubsubMessage(topic, {
    skip,
    jitterMSMax,
    skipMessage: skipMessage && ((candidate) => skipMessage(candidate, props)),
  });
  return { topic, message, status };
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
        // biome-ignore lint/correctness/useHookAtTopLevel: the entries are fixed, and so is the order of the hooks
        const { topic, message, status: topicStatus } = useTopicEntry(entry, props);
        const names = entry.mapMessageTypesToProps;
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
