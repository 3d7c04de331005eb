import type { ApolloClient } from '@apollo/client';
import { useApolloClient } from '@apollo/client/react';
import { graphql, queryAnew } from '#app/graphql';
import { clock, type FirstResponse, useDeadline, useKeyedState } from '#app/platform';
import { contentClassificationLabels, usePushedFact } from '#app/pubsub';

/** The result updates the theatre's cached channel, which has the same ids. */
export const RELOAD_CONTENT_CLASSIFICATION_LABELS_QUERY = graphql(`
  query ContentClassificationReloadLabels($channelID: ID) {
    user(id: $channelID) {
      id
      stream {
        id
        ...StreamContentLabels
      }
    }
  }
`);

const reload = (client: ApolloClient, channelID: string) =>
  queryAnew(client, { query: RELOAD_CONTENT_CLASSIFICATION_LABELS_QUERY, variables: { channelID } });

/**
 * Refetches the channel's labels when a push message says they changed. Every viewer gets the message at
 * once, so each waits a random delay bounded by the message.
 */
export function useContentClassificationLabelsPubsub(
  channelId: string | null | undefined,
  firstResponse: FirstResponse,
): void {
  const client = useApolloClient();
  const [reloadAt, setReloadAt] = useKeyedState<number | null>(channelId, null);
  const reread = usePushedFact(contentClassificationLabels(channelId), {
    fold: ({ jitter }) => setReloadAt(clock().now() + Math.floor(Math.random() * Math.max(0, jitter))),
    query: { ...firstResponse, refetch: () => reload(client, channelId ?? '') },
    newStreamOf: null,
    actsUnseen: true,
  });
  useDeadline(reloadAt, () => {
    setReloadAt(null);
    reread();
  });
}

/** Returns a function that refetches the channel's classification now. It rejects when that fails. */
export function useReloadContentClassification(channelId: string | undefined): () => Promise<unknown> {
  const client = useApolloClient();
  return () => reload(client, channelId ?? '');
}
