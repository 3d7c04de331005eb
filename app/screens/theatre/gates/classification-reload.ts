import { useApolloClient } from '@apollo/client/react';
import { useEffect, useRef } from 'react';
import { graphql } from '#app/graphql';
import { clock } from '#app/platform';
import { contentClassificationLabels, usePubsubTopic } from '#app/pubsub';

/** Its answer lands in the theatre's own channel record, by the same ids. */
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

/**
 * Reads the channel's labels again when the service says that they have changed. All viewers hear of it at once, so
 * each waits a random time that the message bounds.
 */
export function useContentClassificationLabelsPubsub(channelId: string | null | undefined): void {
  const client = useApolloClient();
  const cancel = useRef<(() => void) | null>(null);

  usePubsubTopic(contentClassificationLabels(channelId), ({ jitter }) => {
    if (!channelId) return;
    cancel.current?.();
    const aborter = new AbortController();
    const wait = Math.floor(Math.random() * Math.max(0, jitter));
    const timer = clock().setTimeout(() => {
      client
        .query({
          query: RELOAD_CONTENT_CLASSIFICATION_LABELS_QUERY,
          variables: { channelID: channelId },
          fetchPolicy: 'network-only',
          context: { fetchOptions: { signal: aborter.signal } },
        })
        // What is known stays; the next message tries again.
        .catch(() => {});
    }, wait);
    cancel.current = () => {
      clock().clearTimeout(timer);
      aborter.abort();
    };
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: what was asked for one channel ends with it.
  useEffect(() => () => cancel.current?.(), [channelId]);
}
