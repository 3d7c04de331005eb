/*
 * Reduces a campaign's reward groups to single answers: what it asks for, how much is left, how
 * local it is, and whether something is still open. Each function reads the campaign through
 * `groupsOf`, so a campaign without groups gives the empty answer and no error. The functions keep
 * no state, and the activity checks build on one another, from a group through a campaign to the
 * list behind `shouldShowDrops`.
 */
import { groupsOf, isRewardGroupActive } from './groups';
import { CREATOR_LED_BADGE_CAMPAIGN_BRAND, type DropsCampaign } from './records';

export interface CampaignRequirements {
  watch: boolean;
  subs: boolean;
  nimbo: boolean;
}

/** What a campaign asks for. A group's amounts decide; its type counts only where it has none. */
export function campaignRequirements(campaign: DropsCampaign): CampaignRequirements {
  const result = { watch: false, subs: false, nimbo: false };
  for (const { progressCriteria } of groupsOf(campaign)) {
    const amounts = progressCriteria?.requirements;
    const watch = (amounts?.minutesWatched ?? 0) > 0;
    const subs = (amounts?.subs ?? 0) > 0;
    const nimbo = (amounts?.nimboSubs ?? 0) > 0;
    // The fallback works per group: type SUB with 30 minutes sets only `watch`, while type SUB
    // without amounts sets `subs`.
    const type = watch || subs || nimbo ? undefined : progressCriteria?.requirementType;
    result.watch ||= watch || type === 'WATCH';
    result.subs ||= subs || type === 'SUB';
    result.nimbo ||= nimbo || type === 'NIMBO';
  }
  return result;
}

/** The percentage left of the shortest group that is started but unfinished; 0 without one. */
export function dropsProgressPercentAway(campaign: DropsCampaign): number {
  let shortest = Number.POSITIVE_INFINITY;
  let percentAway = 0;
  for (const { self, progressCriteria } of groupsOf(campaign)) {
    const minutes = self?.currentMinutesWatched ?? 0;
    const subs = self?.currentSubs ?? 0;
    const requiredMinutes = progressCriteria?.requirements?.minutesWatched ?? 0;
    const requiredSubs = progressCriteria?.requirements?.subs ?? 0;
    const isUnderway = (minutes > 0 && minutes < requiredMinutes) || (subs > 0 && subs < requiredSubs);
    // A group that asks for subs alone has 0 required minutes, so once underway it beats those
    // with minutes. On a tie the earlier group stays.
    if (!isUnderway || requiredMinutes >= shortest) continue;
    shortest = requiredMinutes;
    const done = requiredMinutes > 0 ? (minutes * 100) / requiredMinutes : (subs * 100) / requiredSubs;
    // 59 of 60 minutes is 98.33, floored to 98, which leaves 2.
    percentAway = 100 - Math.floor(done);
  }
  return percentAway;
}

export const isCreatorLedCampaign = ({ brandName }: DropsCampaign): boolean =>
  brandName === CREATOR_LED_BADGE_CAMPAIGN_BRAND;

/** How closely a campaign is tied to this channel, from 0 (closest) to 4. */
export function campaignLocalityRank(campaign: DropsCampaign): number {
  if (isCreatorLedCampaign(campaign)) return 4;
  const criteria = groupsOf(campaign).map((group) => group.progressCriteria);
  const hasChannels = criteria.some((one) => one?.channels?.length);
  const hasCategories = criteria.some((one) => one?.categories?.length);
  // Channels weigh more than categories: both give 0, channels alone 1, categories alone 2,
  // neither 3.
  return (hasChannels ? 0 : 2) + (hasCategories ? 0 : 1);
}

export const campaignHasActiveDrops = (campaign: DropsCampaign): boolean =>
  groupsOf(campaign).some(isRewardGroupActive);

export const hasActiveDrops = (campaigns: readonly DropsCampaign[]): boolean =>
  campaigns.some(campaignHasActiveDrops);

/** Whether the theatre offers its drops entry. */
export const shouldShowDrops = (state: {
  isLoggedIn: boolean;
  loading: boolean;
  campaigns: readonly DropsCampaign[];
}): boolean => state.isLoggedIn && !state.loading && hasActiveDrops(state.campaigns);

export const categoryLabelOf = ({ brandName, game }: DropsCampaign): string => brandName || game?.name || '';
