import { useApolloClient } from '@apollo/client/react';
import { useMemo } from 'react';
import { usePlatformOrNull, type ViewerId } from '#app/platform';
import { type ChestOpenEvent, usePubsubTopicOptional, userEmoteChestEvents } from '#app/pubsub';
import { type ChestCounts, hasChestsToOpen } from './counts';
import { OPEN_CHESTS_MUTATION } from './documents';
import { useEmoteLevelingEnabled } from './season';

const STUB_OPEN_CHESTS_FLAG = 'legendary-emotes-stub-open';

export class OpenChestsRefused extends Error {
  override readonly name = 'OpenChestsRefused';
  readonly code: string;

  constructor(code: string, message?: string | null) {
    super(message || `openChests: ${code}`);
    this.code = code;
  }
}

/** `openChests` only spends chests; `useChestOpenResults` gets their contents. Two calls send two mutations. */
export function useOpenChests(channelID: string | undefined) {
  const isEnabled = useEmoteLevelingEnabled(channelID);
  const flags = usePlatformOrNull()?.flags;
  const client = useApolloClient();
  return useMemo(
    () => ({
      async openChests(channelID: string, counts: ChestCounts): Promise<void> {
        if (!isEnabled) throw new OpenChestsRefused('INVALID_REQUEST', 'Emote Leveling is not enabled');
        if (!hasChestsToOpen(counts)) throw new OpenChestsRefused('INVALID_REQUEST', 'No chests to open');
        if (flags?.getBoolean(STUB_OPEN_CHESTS_FLAG, false)) return;
        const { paidCount, freeCount, ftueCount } = counts;
        const { data } = await client.mutate({
          mutation: OPEN_CHESTS_MUTATION,
          variables: { input: { channelID, paidCount, freeCount, shouldOpenFtue: ftueCount > 0 } },
        });
        if (!data?.openChests) throw new OpenChestsRefused('UNKNOWN');
        const { error } = data.openChests;
        if (error) throw new OpenChestsRefused(error.code, error.message);
      },
    }),
    [isEnabled, flags, client],
  );
}

interface ChestOpenResultsOptions {
  channelID: string | undefined;
  currentUserID: ViewerId;
  setLatestChestOpen(event: ChestOpenEvent): void;
  markOwnedEmotes(emoteIds: string[]): void;
}

/** Listens for the contents of the viewer's opened chests. A message doesn't say which opening it answers. */
export function useChestOpenResults(options: ChestOpenResultsOptions): void {
  const isEnabled = useEmoteLevelingEnabled(options.channelID);
  usePubsubTopicOptional(userEmoteChestEvents(isEnabled ? options.currentUserID : undefined), (event) => {
    options.setLatestChestOpen(event);
    if (event.results.length > 0) options.markOwnedEmotes(event.results.map(({ emoteID }) => emoteID));
  });
}
