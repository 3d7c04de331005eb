/*
 * Turns the evolution groups that the viewer has in progress into tracks, each with the lanes to
 * choose from. `buildProgressionTracks` merges groups that share a track and lane, across
 * campaigns, and takes the progress from `laneProgress`, which adds up days for watch goals that
 * have them. The last two functions filter campaigns, so that evolutions the viewer hasn't reached
 * stay hidden.
 */
import type { IntlShape } from 'react-intl';
import { clock } from '#app/platform';
import { categoryLabelOf } from './campaigns';
import { dayInFocus, daysForGroup, isDayDone, windowOf } from './daily-drops';
import { groupsOf, isEvolutionGroup, progressOf, rewardsOf } from './groups';
import { PARTNER_EVOLUTION_CAMPAIGN_ID } from './partner-config';
import { EVOLUTION_SELECTOR_OVERRIDES, localizedPartnerName, partnerNameKey } from './partner-names';
import type { DropReward, DropRewardGroup, DropsCampaign } from './records';

interface LaneProgress {
  /** The progress over the whole lane, from 0 to 100. */
  progressPercent: number;
  /**
   * The progress of the day in focus, from 0 to 100; equal to `progressPercent` for a lane without
   * days.
   */
  dayPercent: number;
  /**
   * Like `required`, this covers one day where the lane has days, not the whole lane.
   */
  current: number;
  required: number;
  totalDays: number;
  /** The day in progress, counted from 1. */
  currentDay: number;
  isDayComplete: boolean;
}

export interface EvolutionLane extends LaneProgress {
  laneID: string;
  trackID: string;
  /** The form that the lane leads to. */
  name: string;
  imageURL: string;
  /** The form that the lane evolves from. */
  selectorName?: string;
  selectorImageURL?: string;
  distributionType: string | null;
  windowExpiresAt?: string;
  nextWindowStartsAt?: string;
  categoryLabel: string;
  isEquipped: boolean;
  /**
   * All groups of the lane, although its progress comes from the first one only.
   */
  rewardGroupIDs: string[];
  isComplete: boolean;
}

export interface ProgressionTrack {
  trackID: string;
  lanes: EvolutionLane[];
}

const evolutionGroupsOf = (campaign: DropsCampaign) => groupsOf(campaign).filter(isEvolutionGroup);
const isInProgress = (group: DropRewardGroup) => group.self?.status === 'IN_PROGRESS';
/**
 * A goal of zero gives 0 rather than a division by zero, and anything beyond the goal stays at
 * 100: 90 of 60 is 100, not 150.
 */
const percentOf = (current: number, required: number) =>
  required > 0 ? Math.min((current / required) * 100, 100) : 0;
/**
 * Falls back to the first reward when none is a badge, and gives undefined for an empty list.
 */
const badgeAmong = (rewards: readonly DropReward[]) =>
  rewards.find(({ distributionType }) => distributionType === 'BADGE') ?? rewards[0];

/**
 * Groups without a track are dropped, and each track is listed once, in the order of its first
 * group.
 */
export const progressionTrackIDs = (campaigns: readonly DropsCampaign[]): string[] => [
  ...new Set(campaigns.flatMap(evolutionGroupsOf).flatMap(({ track }) => track ?? [])),
];

/** The first campaign in which the viewer has yet to pick a lane. */
export const unselectedTrackCampaignID = (
  campaigns: readonly DropsCampaign[],
  selectedTracks: ReadonlySet<string>,
): string | undefined =>
  campaigns.find((campaign) =>
    evolutionGroupsOf(campaign).some(
      (group) => isInProgress(group) && !selectedTracks.has(group.track ?? ''),
    ),
  )?.id;

function laneProgress(group: DropRewardGroup, campaign: DropsCampaign, now: number): LaneProgress {
  const { current, required } = progressOf(group);
  // Only watch goals are split into days. For others the list is empty, and the lane counts as a
  // single day.
  const days = group.progressCriteria?.requirementType === 'WATCH' ? daysForGroup(group, campaign, now) : [];
  const focus = dayInFocus(days);
  if (!focus) {
    const percent = percentOf(current, required);
    const isDayComplete = percent === 100;
    return {
      progressPercent: percent,
      dayPercent: percent,
      current,
      required,
      totalDays: 1,
      currentDay: 1,
      isDayComplete,
    };
  }
  const minutes = days.reduce((sum, day) => sum + day.currentMinutes, 0);
  // `required` is the goal of one day, so the lane's goal is that times the days. With three days
  // of 60 minutes and 60, 30 and 0 watched, the lane is at 90 of 180, or 50 percent. A day that
  // `isDayDone` accepts shows 100 whatever its minutes.
  return {
    progressPercent: percentOf(minutes, required * days.length),
    dayPercent: isDayDone(focus) ? 100 : percentOf(focus.currentMinutes, required),
    current: focus.currentMinutes,
    required,
    totalDays: days.length,
    currentDay: focus.day,
    isDayComplete: isDayDone(focus),
  };
}

/** The viewer's progression tracks. `selections` maps a track to its lane, `ownedArt` a name key to an image. */
export function buildProgressionTracks(
  campaigns: readonly DropsCampaign[],
  selections: ReadonlyMap<string, string>,
  now = clock().now(),
  ownedArt: ReadonlyMap<string, string> = new Map(),
): ProgressionTrack[] {
  // Covers every group of every campaign, not just evolutions, because the reward that shows a
  // source form may belong to another campaign.
  const rewardArt = new Map<string, string>();
  for (const { id, thumbnailURL } of campaigns.flatMap(groupsOf).flatMap(rewardsOf)) {
    if (thumbnailURL) rewardArt.set(id, thumbnailURL);
  }
  // Has the same order as the loops below, so the first group of a lane is also the first one
  // visited. The check against `groups[0]` is by reference and needs `groupsOf` to return the same
  // objects on each call.
  const running = campaigns.flatMap(evolutionGroupsOf).filter(isInProgress);
  const tracks = new Map<string, EvolutionLane[]>();
  for (const campaign of campaigns) {
    for (const group of evolutionGroupsOf(campaign).filter(isInProgress)) {
      const { track: trackID, lane: laneID } = group;
      if (!trackID || !laneID) continue;
      const groups = running.filter(({ track, lane }) => track === trackID && lane === laneID);
      // A lane has several groups but gets one entry, built from the first of them.
      if (groups[0] !== group) continue;

      // The image may come from any group of the lane, but the source form is looked up by the
      // first group's reward alone.
      const badge = badgeAmong(groups.flatMap(rewardsOf));
      const selector = EVOLUTION_SELECTOR_OVERRIDES.get(badgeAmong(rewardsOf(group))?.id ?? '');
      const progress = laneProgress(group, campaign, now);
      // An empty thumbnail counts as missing and gives way to the campaign's image. For the source
      // form, art from the campaigns goes before the viewer's own badges.
      const lane: EvolutionLane = {
        laneID,
        trackID,
        name: group.name ?? '',
        imageURL: badge?.thumbnailURL || campaign.imageURL || '',
        ...(selector && {
          selectorName: selector.name,
          selectorImageURL:
            rewardArt.get(selector.imageRewardID) ?? ownedArt.get(partnerNameKey(selector.name)),
        }),
        distributionType: badge?.distributionType ?? null,
        ...windowOf(group),
        categoryLabel: categoryLabelOf(campaign),
        isEquipped: selections.get(trackID) === laneID,
        rewardGroupIDs: groups.map(({ id }) => id),
        ...progress,
        isComplete: progress.progressPercent >= 100,
      };
      // Lanes are added in the order they are met, so the order of the campaigns settles that of
      // tracks and lanes.
      tracks.set(trackID, [...(tracks.get(trackID) ?? []), lane]);
    }
  }
  return [...tracks].map(([trackID, lanes]) => ({ trackID, lanes }));
}

export const laneSelectorName = (intl: IntlShape, { selectorName, name }: EvolutionLane): string =>
  selectorName ? localizedPartnerName(intl, selectorName) : name;

/** Leaves out the evolution campaign unless `reference` has it. */
export const withoutHiddenEvolutionCampaign = (
  campaigns: readonly DropsCampaign[],
  reference: readonly DropsCampaign[],
  evolutionCampaignId = PARTNER_EVOLUTION_CAMPAIGN_ID,
): readonly DropsCampaign[] =>
  reference.some(({ id }) => id === evolutionCampaignId)
    ? campaigns
    : campaigns.filter(({ id }) => id !== evolutionCampaignId);

/** Leaves out the evolutions that the viewer hasn't reached, and the evolution campaign if nothing of it is started. */
export function withoutUnstartedEvolutionLanes(
  campaign: DropsCampaign,
  evolutionCampaignId = PARTNER_EVOLUTION_CAMPAIGN_ID,
): DropsCampaign | undefined {
  // Groups that aren't evolutions stay, started or not; an evolution needs progress in `self`.
  const rewardGroups = groupsOf(campaign).filter((group) => !isEvolutionGroup(group) || group.self);
  // Groups that aren't evolutions can't keep this campaign alone: one of the remaining groups must
  // have progress.
  if (campaign.id === evolutionCampaignId && !rewardGroups.some(({ self }) => self)) return undefined;
  // Returns the same object if nothing was removed, and otherwise a copy, so the campaign passed
  // in is never changed.
  return rewardGroups.length === groupsOf(campaign).length ? campaign : { ...campaign, rewardGroups };
}
