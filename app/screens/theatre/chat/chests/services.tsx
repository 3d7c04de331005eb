import { useEffect } from 'react';
import { useIsCalloutQueued } from '#app/callouts';
import {
  ownedTokensOf,
  useChestInventory,
  useEmoteLevelingEnabled,
  useEmoteLevelingSheetTracking,
  useLegendaryEmoteCollection,
} from '#app/emotes/chests';
import { usePushedFact, userChestGrants } from '#app/pubsub';
import { useChannel } from '#app/theatre-session';
import { useOpenChestsWithResults } from './opening';
import { useEmoteLevelsPromptService, useFtueChestPromptService } from './prompt-services';
import { useChestStoreApi } from './store';

/** The chest inventory, its prompts and its analytics. Mount it once per theatre: chat remounts at times. */
export function ChestServices() {
  const { id: channelID, viewer } = useChannel();
  // On a later visit the cached season is old: the viewer may have earned or opened chests in other channels.
  const isEnabled = useEmoteLevelingEnabled(channelID, 'network-only');
  const { collection } = useLegendaryEmoteCollection({ channelID, skip: !isEnabled });
  useEmoteLevelingSheetTracking({ channelID, collection });
  if (!isEnabled || !channelID || !viewer.id) return null;
  return <ViewerChests key={`${channelID}:${viewer.id}`} channelID={channelID} currentUserID={viewer.id} />;
}

function ViewerChests({ channelID, currentUserID }: { channelID: string; currentUserID: string }): null {
  const { collection, chestInventory, loading, refetch } = useLegendaryEmoteCollection({ channelID });
  const inventory = useChestInventory({ inventory: chestInventory, refetch });
  const open = useOpenChestsWithResults(channelID, currentUserID, inventory);
  const { counts, openInProgress, reconcile } = inventory;

  usePushedFact(userChestGrants(currentUserID), {
    fold: inventory.applyGrant,
    query: {
      loading,
      async refetch() {
        // It repeats its requests itself.
        reconcile();
        return {};
      },
    },
    newStreamOf: null,
  });

  useEmoteLevelsPromptService({ channelID, currentUserID });
  useFtueChestPromptService({
    channelID,
    currentUserID,
    ftueChestCount: counts.ftueCount,
    // A prompt that was closed while opening may be spending the first-time chest.
    chestPromptQueued: useIsCalloutQueued('emote-levels-prompt') || openInProgress,
  });

  const store = useChestStoreApi();
  useEffect(() => {
    store.setState({ counts, openInProgress, open, ownedTokens: ownedTokensOf(collection) });
  }, [store, counts, openInProgress, open, collection]);
  useEffect(() => () => store.setState(store.getInitialState()), [store]);
  return null;
}
