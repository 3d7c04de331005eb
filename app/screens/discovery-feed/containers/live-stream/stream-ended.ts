import { useQuery } from '@apollo/client/react';
import { useEffect } from 'react';
import { graphql } from '#app/graphql';
import { useKeyedState, useRepeat } from '#app/platform';
import { useStreamEndedLatch } from '#app/pubsub';

export const STREAM_ENDED_OVERLAY_QUERY = graphql(`
  query MwebFeedStreamEndedOverlay($login: String!) {
    user(login: $login) {
      id
      offlineImageURL
      latestArchive: videos(first: 1, type: ARCHIVE, sort: TIME) {
        edges {
          node {
            id
            broadcastIdentifier {
              id
            }
          }
        }
      }
    }
  }
`);

export interface StreamEndedState {
  isStreamEnded: boolean;
  setPlayerOffline(isOffline: boolean): void;
  /** Asks the service whether the stream has ended. */
  recheck(): void;
}

/** Whether a card's stream has ended, by the player, the channel's push topic or the card's owner. */
export function useCardStreamEnded({
  channelId,
  login,
  externalEnded,
}: {
  /** Pass an empty string to subscribe to no topic. */
  channelId: string;
  login: string;
  externalEnded: boolean;
}): StreamEndedState {
  const [isPlayerOffline, setPlayerOffline] = useKeyedState(login, false);
  const { ended: streamEnded, recheck } = useStreamEndedLatch(channelId);
  useEffect(() => {
    if (streamEnded === false) setPlayerOffline(false);
  }, [streamEnded, setPlayerOffline]);
  // A stream's video can appear a moment after the message that it has begun.
  useRepeat(isPlayerOffline && streamEnded === false, () => setPlayerOffline(false));
  return {
    isStreamEnded: externalEnded || isPlayerOffline || streamEnded === true,
    setPlayerOffline,
    recheck,
  };
}

/** Loads the ended overlay's data. A recording counts only if it belongs to the stream that ended. */
export function useStreamEndedOverlayData({
  login,
  broadcastId,
  enabled,
}: {
  login: string;
  broadcastId: string | null | undefined;
  enabled: boolean;
}): { offlineImageURL: string | null; vodId: string | null } {
  const { data } = useQuery(STREAM_ENDED_OVERLAY_QUERY, {
    variables: { login },
    skip: !enabled,
    // What is cached may be the recording of the stream before.
    fetchPolicy: 'cache-and-network',
  });
  const archive = data?.user?.latestArchive?.edges?.[0]?.node;
  const isSame = !!archive?.broadcastIdentifier && archive.broadcastIdentifier.id === broadcastId;
  return { offlineImageURL: data?.user?.offlineImageURL ?? null, vodId: isSame ? archive.id : null };
}
