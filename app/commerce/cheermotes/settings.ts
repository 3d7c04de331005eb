import type { ApolloClient } from '@apollo/client';
import { useApolloClient } from '@apollo/client/react';
import { channelCheerSettings, usePubsubTopicOptional } from '#app/pubsub';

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

/** Keeps a channel's cached cheer minimums current from push messages. */
export function useCheerSettingsSync(
  channelId: string | undefined,
  settingsId: string | undefined,
  onApplied?: () => void,
): void {
  const client = useApolloClient();
  usePubsubTopicOptional(channelCheerSettings(channelId), (update) => {
    writeCheerMinimums(client, settingsId, update);
    onApplied?.();
  });
}
