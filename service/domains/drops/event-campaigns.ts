/*
 * Describes a campaign for channels that have a start time on record, and gives an empty list for
 * others. The control that records the time is the only link to the rest: watching and paying
 * don't touch this campaign.
 */
import { perWorld, type World, type WorldUser } from '../../world';
import { DAY_MS } from './catalogue';

/** When each channel began a campaign whose reward comes with an event in the game, not with watching or paying. */
export const eventCampaignStartsOf = perWorld(() => new Map<WorldUser, number>());

export function eventCampaignsIn(world: World, channel: WorldUser | undefined) {
  // The map is keyed by the user object, not its id. A missing channel and one without a start
  // both come out as undefined.
  const startsAt = channel && eventCampaignStartsOf(world).get(channel);
  if (startsAt === undefined) return [];
  const thumbnailURL = '/images/drop/blade.svg';
  const reward = { id: 'kraken-tooth', name: 'Kraken Tooth', thumbnailURL, distributionType: 'BADGE' };
  // The window runs for three days from the recorded start, so recording a new start moves both
  // ends.
  return [
    {
      id: 'event-campaign',
      name: 'When the Kraken Falls',
      brandName: 'Saltmarsh Tales',
      imageURL: thumbnailURL,
      status: 'ACTIVE',
      startAt: new Date(startsAt).toISOString(),
      endAt: new Date(startsAt + 3 * DAY_MS).toISOString(),
      rewardGroups: [
        {
          id: `${reward.id}-group`,
          name: reward.name,
          progressCriteria: { requirementType: 'EVENT_TRIGGERED', channels: [], categories: [] },
          rewards: [reward],
        },
      ],
    },
  ];
}
