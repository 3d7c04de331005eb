import type { ApolloClient } from '@apollo/client';
import { useApolloClient } from '@apollo/client/react';
import { useEffect } from 'react';
import { graphql } from '#app/graphql';
import { useKeyedState } from '#app/platform';
import { channelCheerSettings, useCachedFact } from '#app/pubsub';

const CHEER_SETTINGS_QUERY = graphql(`
  query CheerSettings($channelID: ID!) {
    channel(id: $channelID) {
      id
      cheer {
        id
        settings {
          id
          cheerMinimumZibs
          emoteMinimumZibs
        }
      }
    }
  }
`);

export interface CheerMinimums {
  /** The smallest total of one cheer. */
  cheerMinimumZibs: number;
  /** The smallest amount of each cheermote in it. */
  emoteMinimumZibs: number;
}

/** Writes pushed minimums into the cached settings. Returns whether the cache changed. */
export function writeCheerMinimums(
  { cache }: ApolloClient,
  settingsId: string | undefined,
  update: { [Field in keyof CheerMinimums]?: number | null },
): boolean {
  if (!settingsId) return false;
  return cache.modify({
    id: cache.identify({ __typename: 'CheerSettings', id: settingsId }),
    fields: {
      cheerMinimumZibs: (cached) => update.cheerMinimumZibs ?? cached,
      emoteMinimumZibs: (cached) => update.emoteMinimumZibs ?? cached,
    },
  });
}

/** Keeps a channel's cached cheer minimums current. */
export function useCheerSettingsSync(
  channelId: string | undefined,
  settingsId: string | undefined,
  onApplied?: () => void,
): void {
  const client = useApolloClient();
  const reread = useCachedFact(channelCheerSettings(channelId), {
    fold(update) {
      writeCheerMinimums(client, settingsId, update);
      onApplied?.();
    },
    query: CHEER_SETTINGS_QUERY,
    variables: { channelID: channelId ?? '' },
    newStreamOf: null,
  });
  // Settings that are there from the start are an earlier visit's, and have missed the messages since.
  const [oldChannelId] = useKeyedState(channelId, settingsId && channelId);
  useEffect(() => {
    if (oldChannelId) reread();
  }, [oldChannelId, reread]);
}
