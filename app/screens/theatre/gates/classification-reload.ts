import type { ApolloClient } from '@apollo/client';
import { useApolloClient } from '@apollo/client/react';
import { useEffect, useRef } from 'react';
import { graphql } from '#app/graphql';
import { clock, noop } from '#app/platform';
import { contentClassificationLabels, usePushedFact } from '#app/pubsub';

/** The result updates the theatre's cached channel, which has the same ids. */
export const RELOAD_CONTENT_CLASSIFICATION_LABELS_QUERY = graphql(`
  query ContentClassificationReloadLabels($channelID: ID) {
    user(id: $channelID) {
      id
      stream {
        id
        contentClassificationLabels {
          id
          localizedName
        }
        contentClassificationLabelPolicyProperties {
          signPostProperties {
            signPost
            contentClassificationLabels
          }
          contentGateProperties {
            contentGate
          }
        }
      }
    }
  }
`);

const reload = (client: ApolloClient, channelID: string, signal?: AbortSignal) =>
  client.query({
    query: RELOAD_CONTENT_CLASSIFICATION_LABELS_QUERY,
    variables: { channelID },
    fetchPolicy: 'network-only',
    // With a signal, the request isn't shared with other callers.
    context: signal && { fetchOptions: { signal } },
  });

/**
 * Refetches the channel's labels when a push message says they changed. Every viewer gets the message at
 * once, so each waits a random delay bounded by the message.
 */
export function useContentClassificationLabelsPubsub(channelId: string | null | undefined): void {
  const client = useApolloClient();
  const cancel = useRef<(() => void) | null>(null);

  usePushedFact(contentClassificationLabels(channelId), {
    fold({ jitter }) {
      if (!channelId) return;
      cancel.current?.();
      const aborter = new AbortController();
      const wait = Math.floor(Math.random() * Math.max(0, jitter));
      const timer = clock().setTimeout(() => {
        // Keep the current labels if it fails; the next message retries.
        reload(client, channelId, aborter.signal).catch(noop);
      }, wait);
      cancel.current = () => {
        clock().clearTimeout(timer);
        aborter.abort();
      };
    },
    reread: () => reload(client, channelId ?? ''),
    newStreamOf: null,
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: what was asked for one channel ends with it.
  useEffect(() => () => cancel.current?.(), [channelId]);
}

/** Returns a function that refetches the channel's classification now. It rejects when that fails. */
export function useReloadContentClassification(channelId: string | undefined): () => Promise<unknown> {
  const client = useApolloClient();
  return () => reload(client, channelId ?? '');
}
