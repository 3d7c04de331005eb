import { useCallback } from 'react';
import { usePlatformOrNull } from '#app/platform';
import type { RaidEvent } from '#app/pubsub';

export type RaidIds = Pick<RaidEvent, 'raidID' | 'creatorID' | 'sourceChannelID' | 'targetChannelID'>;

const raidEventProperties = (raid: RaidIds) => ({
  raid_creator_id: raid.creatorID,
  raid_source_id: raid.sourceChannelID,
  raid_target_id: raid.targetChannelID,
  raid_id: raid.raidID,
  raid_type: 'now',
});

/** Sends an analytics event about a raid. The function is stable for one raid. */
export function useRaidTracking({ raidID, creatorID, sourceChannelID, targetChannelID }: RaidIds) {
  const analytics = usePlatformOrNull()?.analytics;
  return useCallback(
    (event: string) =>
      analytics?.track(event, raidEventProperties({ raidID, creatorID, sourceChannelID, targetChannelID })),
    [analytics, raidID, creatorID, sourceChannelID, targetChannelID],
  );
}
