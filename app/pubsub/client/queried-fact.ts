import type { TypedDocumentNode } from '@apollo/client';
import { useApolloClient } from '@apollo/client/react';
import { useCallback, useRef } from 'react';
import { useLatestRef, useMountedRef } from '#app/platform';
import type { FactTopic } from '../topics';
import { usePubsubOptional } from './context';
import { type PushedFact, useReread } from './pushed-fact';
import { useTopicMessages } from './topic-hooks';

interface QueriedFact<T, Data> extends Omit<PushedFact<T>, 'reread'> {
  query: TypedDocumentNode<Data, { channelID: string }>;
  channelId: string;
  /** Takes the service's answer in place of what the caller holds: what the answer lacks is over. */
  onReread(answer: Data): void;
}

/**
 * `usePushedFact` for a caller that holds the fact in a store of its own, and not in the GraphQL cache. Callers of one
 * query share its request. Returns the function that reads again, for other topics with the same answer.
 */
export function useQueriedFact<T, Data>(
  topic: FactTopic<T>,
  fact: QueriedFact<T, Data>,
): () => Promise<void> {
  const { fold, newStreamOf } = fact;
  const client = useApolloClient();
  const isMounted = useMountedRef();
  const latest = useLatestRef(fact);
  const messageCount = useRef(0);

  const reread = useCallback(async () => {
    const { query, channelId } = latest.current;
    const ask = () =>
      client.query({ query, variables: { channelID: channelId }, fetchPolicy: 'network-only' });
    const countBefore = messageCount.current;
    let response = await ask();
    // The answer may lack what a message has just brought. The next one has it.
    if (messageCount.current > countBefore) response = await ask();
    const isCurrent = isMounted.current && latest.current.channelId === channelId;
    if (isCurrent && response.data && !response.error) latest.current.onReread(response.data as Data);
  }, [client, latest, isMounted]);

  useTopicMessages(usePubsubOptional(), topic, (message) => {
    messageCount.current++;
    fold(message);
  });
  useReread(topic, { reread, newStreamOf });
  return reread;
}
