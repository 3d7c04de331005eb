/*
 * Keeps the cached answer of a GraphQL query current from pushed messages. The hook subscribes in
 * an effect; a message of a wanted type passes `skipMessage` and then `mutator`, whose result
 * replaces the answer in Apollo's cache. After a gap in the topic, the query goes to the network
 * instead, as messages lost in the gap can't be folded. The higher-order component runs the same
 * hook with options made from its props.
 */
import type { ApolloClient, OperationVariables, TypedDocumentNode } from '@apollo/client';
import { useApolloClient } from '@apollo/client/react';
import { canonicalStringify } from '@apollo/client/utilities';
import { type ComponentType, useEffect, useMemo } from 'react';
import { createFactRead, useLatestRef } from '#app/platform';
import { displayNameOf } from '../context';
import { type PubsubMessage, pagePubsub } from '../core';

export interface CacheUpdateOptions<Message, Data, Variables> {
  query: TypedDocumentNode<Data, Variables>;
  variables?: Variables;
  topic: string;
  /** The message type to act on; use `types` for several. */
  type?: string;
  types?: readonly string[];
  /** Returns the new answer, or `data` itself to leave the cache alone. Not called while nothing is cached. */
  mutator(message: Message, data: Data): Data;
  skipMessage?(message: Message, data: Data): boolean;
  skip?: boolean;
}

function subscribeCache<Message extends PubsubMessage, Data, Variables extends OperationVariables>(
  client: ApolloClient,
  options: CacheUpdateOptions<Message, Data, Variables>,
): () => void {
  const { cache } = client;
  const { query, variables, topic, type, types, mutator, skipMessage } = options;
  // With the default policy, the cached answer would satisfy the query, and what the gap hid would
  // stay hidden.
  const asked = { query, variables, fetchPolicy: 'network-only' } as ApolloClient.QueryOptions;
  const readAgain = () => client.query(asked);
  const read = createFactRead(() => readAgain);
  const unsubscribe = pagePubsub.subscribe<Message>({
    topic,
    resubscribed() {
      // Without a cached answer there is nothing to repair, so a gap causes no request.
      if (cache.readQuery({ query: query as TypedDocumentNode<unknown>, variables })) read.start();
    },
    onMessage(message) {
      // Stands before the type check, so a message that isn't folded overtakes a read too.
      read.overtake();
      // `type` and `types` add up: "a" with ["b", "c"] lets three types through. With neither
      // given, no message is folded.
      if (message.type !== type && !types?.includes(message.type)) return;
      cache.updateQuery({ query: query as TypedDocumentNode<unknown>, variables }, (answer) => {
        const cached = answer as Data | null;
        // Returning undefined makes `updateQuery` write nothing. `skipMessage` therefore gets real
        // data, like `mutator`.
        if (!cached || skipMessage?.(message, cached)) return undefined;
        const next = mutator(message, cached);
        return next === cached ? undefined : next;
      });
    },
  });
  return () => {
    unsubscribe();
    read.stop();
  };
}

/** Keeps a value's identity for as long as it is deeply equal. */
function useStableValue<T>(value: T): T {
  // biome-ignore lint/correctness/useExhaustiveDependencies: the serialised value stands in for the value
  return useMemo(() => value, [canonicalStringify(value)]);
}

/** Folds a topic's messages into the cached answer of a query, and queries again after a gap in the topic. */
export function usePubsubCacheUpdater<
  Message extends PubsubMessage,
  Data,
  Variables extends OperationVariables,
>(options: CacheUpdateOptions<Message, Data, Variables>): void {
  const { query, topic, type, skip = false } = options;
  const client = useApolloClient();
  const latest = useLatestRef(options);
  // Callers may write `types` and `variables` inline. A new ["append"] in each render serialises
  // to the same text, so the effect below doesn't subscribe again.
  const types = useStableValue(options.types);
  const variables = useStableValue(options.variables);
  useEffect(() => {
    if (skip) return;
    return subscribeCache<Message, Data, Variables>(client, {
      query,
      variables,
      topic,
      type,
      types,
      // The callbacks are looked up when a message arrives, so new closures take effect without a
      // new subscription, and they stay out of the dependencies.
      mutator: (message, data) => latest.current.mutator(message, data),
      skipMessage: (message, data) => latest.current.skipMessage?.(message, data) ?? false,
    });
  }, [skip, query, topic, type, types, variables, client, latest]);
}

export function withPubsubCacheUpdater<
  Own extends object,
  Message extends PubsubMessage,
  Data,
  Variables extends OperationVariables,
>(optionsOfProps: (props: Own) => CacheUpdateOptions<Message, Data, Variables>) {
  return <Props extends Own>(Component: ComponentType<Props>): ComponentType<Props> => {
    function WithPubsubCacheUpdater(props: Props) {
      usePubsubCacheUpdater(optionsOfProps(props));
      return <Component {...props} />;
    }
    WithPubsubCacheUpdater.displayName = `withPubsubCacheUpdater(${displayNameOf(Component)})`;
    return WithPubsubCacheUpdater;
  };
}
