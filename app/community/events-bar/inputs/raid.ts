/*
 * Copies a raid into a bar record, with the target's login and display name under longer keys.
 */
import { type RaidEvent, raidKey } from '#app/pubsub';
import type { EventsBarInput } from '../store';
import { announceAlignedCountdown, commonFields, type EventsBarInputContext } from './context';

/**
 * The joined flag is true for each new record, whatever the event says. The countdown starts one
 * default announcement after now, not at raidCreatedAt.
 */
export const toRaidInput = (raid: RaidEvent, context: EventsBarInputContext): EventsBarInput<'raid'> => ({
  ...commonFields(context),
  id: raidKey(raid.raidID),
  type: 'raid',
  payload: {
    raidID: raid.raidID,
    creatorID: raid.creatorID,
    sourceChannelID: raid.sourceChannelID,
    targetChannelID: raid.targetChannelID,
    targetChannelLogin: raid.targetLogin,
    targetChannelDisplayName: raid.targetDisplayName,
    viewerCount: raid.viewerCount,
    joined: true,
    forceRaidNowSeconds: raid.forceRaidNowSeconds,
    raidCreatedAt: raid.raidCreatedAt,
  },
  countdown: announceAlignedCountdown('raid', context),
});
