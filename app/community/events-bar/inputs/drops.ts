/*
 * Merges a featured drop with the campaign details that the caller puts in the context. The drop
 * supplies the id, the reward and the sub requirement.
 */
import { dropsKey } from '#app/pubsub';
import type { FeaturedDrop } from '../../drops';
import type { DropsPayload, EventsBarInput } from '../store';
import { announceAlignedCountdown, commonFields, type EventsBarInputContext } from './context';

/**
 * A field added to DropsPayload becomes part of this type too, but toDropsInput still has to copy
 * it by hand.
 */
type CampaignDetails = Omit<DropsPayload, 'campaignID' | 'dropName' | 'includesSubRequirement'>;

export const toDropsInput = (
  { campaignID, rewardName, requirements }: FeaturedDrop,
  context: EventsBarInputContext & CampaignDetails,
): EventsBarInput<'drops'> => ({
  ...commonFields(context),
  id: dropsKey(campaignID),
  type: 'drops',
  payload: {
    campaignID,
    gameName: context.gameName,
    dropName: rewardName,
    channelLogin: context.channelLogin,
    channelDisplayName: context.channelDisplayName,
    detailsURL: context.detailsURL,
    endDate: context.endDate,
    includesSubRequirement: requirements.subs,
    campaignIconURL: context.campaignIconURL,
  },
  countdown: announceAlignedCountdown('drops', context),
});
