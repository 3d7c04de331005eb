/*
 * Turns campaigns into the daily drop cards of the panel, and derives from them what the highlight
 * may feature. Groups that pass the filter in `dailyDropsForCampaign` become drops with their
 * days, and `buildDailyDropCampaigns` ranks these and spreads them over cards as rows or queued
 * rewards. `highlightFeatureOptions` runs the same build to learn which drops ended up as rows, so
 * a change to the ranking also changes the highlight. `now` is handed down through the calls, so
 * that one build judges its windows by a single time.
 */
import { clock } from '#app/platform';
import { categoryLabelOf } from './campaigns';
import type { FeaturedDropOptions } from './featured-drop';
import {
  accountLinkURLOf,
  groupsById,
  groupsOf,
  hasInGameReward,
  isDailyViewGroup,
  isEvolutionGroup,
  isRewardGroupCompleted,
  PARTNER_BALLS_TRACK_ID,
  progressOf,
} from './groups';
import type { ClaimState, DropRewardGroup, DropsCampaign } from './records';
import { hasPassed } from './time';

export interface DailyDropReward {
  id: string;
  name: string;
  brandName: string;
  iconURL: string;
  distributionType: string | null;
}

export interface DailyDropDay {
  /** The day's number, counted from 1. */
  day: number;
  requiredMinutes: number;
  currentMinutes: number;
  claimState: ClaimState;
  reward: DailyDropReward;
}

export interface DailyDrop {
  /** The reward group's id. */
  id: string;
  categoryLabel: string;
  days: DailyDropDay[];
  windowExpiresAt?: string;
  nextWindowStartsAt?: string;
  isAutoProgressable?: boolean;
  isUnlocked: boolean;
  /** True if an in-game item waits to be claimed. Other rewards are granted without a claim. */
  isClaimable: boolean;
  accountLinkURL?: string;
}

/** The daily drops of one brand. */
export interface DailyDropCard {
  id: string;
  title: string;
  rows: DailyDrop[];
  /** The rewards that wait behind the rows. */
  queued: DailyDropReward[];
}

function rewardOfDay(group: DropRewardGroup, campaign: DropsCampaign, index: number): DailyDropReward {
  // A group with fewer rewards than days repeats its first reward on the days without their own.
  const reward = group.rewards?.[index] ?? group.rewards?.[0];
  return {
    id: reward?.id ?? `${group.id}-${index}`,
    name: reward?.name ?? group.name ?? '',
    brandName: campaign.brandName ?? '',
    iconURL: reward?.thumbnailURL || campaign.imageURL || '',
    distributionType: reward?.distributionType ?? null,
  };
}

/**
 * Without repeats, or with just one, the status and the minutes decide the state of a single day.
 * Otherwise `grantCount` splits the list: days before that index are claimed, the day at the index
 * is today's, and later ones are locked.
 */
export function daysForGroup(
  group: DropRewardGroup,
  campaign: DropsCampaign,
  now = clock().now(),
): DailyDropDay[] {
  const { self, progressCriteria } = group;
  const repeats = progressCriteria?.repeatableConfig;
  const dayCount = repeats?.repeatableTimes ?? 0;
  const required = progressCriteria?.requirements?.minutesWatched ?? 0;
  // Minutes belong to one window. After it has ended the stored count is yesterday's, so today
  // starts again from 0.
  const today = hasPassed(self?.currentWindow?.expiresAt, now) ? 0 : (self?.currentMinutesWatched ?? 0);
  const isGoalMet = required > 0 && today >= required;
  const status = self?.status;
  const dayAt = (index: number, claimState: ClaimState, currentMinutes: number): DailyDropDay => ({
    day: index + 1,
    requiredMinutes: required,
    currentMinutes,
    claimState,
    reward: rewardOfDay(group, campaign, index),
  });

  if (dayCount <= 1) {
    // A settled status is checked before the minutes, since a claimed group can still carry a full
    // count and would otherwise show as earned.
    if (status === 'CLAIMED' || status === 'FULFILLED') return [dayAt(0, 'claimed', today)];
    if (status === 'CLAIMABLE' || isGoalMet) return [dayAt(0, 'earned', today)];
    const isUnderway = status === 'IN_PROGRESS' || (today > 0 && today < required);
    return [dayAt(0, isUnderway ? 'in-progress' : 'locked', today)];
  }

  const grants = self?.grantCount ?? 0;
  // With 4 days, 2 grants and 30 of 30 minutes, day 3 is earned. If all repeats are needed, a met
  // goal alone doesn't earn it, and the day falls through to locked with 0 minutes until the
  // status is CLAIMABLE.
  const isEarned = status === 'CLAIMABLE' || (isGoalMet && !repeats?.shouldCompleteAllRepeatsToEarn);
  return Array.from({ length: dayCount }, (_, index) => {
    // Past days show the full requirement, because the current count covers today only. If the
    // grants reach `dayCount`, no index equals them and the whole list is claimed.
    if (index < grants) return dayAt(index, 'claimed', required);
    if (index === grants && isEarned) return dayAt(index, 'earned', required);
    if (index === grants && !isGoalMet) return dayAt(index, 'in-progress', today);
    return dayAt(index, 'locked', 0);
  });
}

export const isDayDone = ({ claimState }: DailyDropDay): boolean =>
  claimState === 'claimed' || claimState === 'earned';

/** The day that a row or a lane shows. */
export const dayInFocus = (days: readonly DailyDropDay[]): DailyDropDay | undefined =>
  days.find(({ claimState }) => claimState === 'in-progress') ??
  days.find(({ claimState }) => claimState === 'earned') ??
  days.filter(({ claimState }) => claimState === 'claimed').pop() ??
  days[0];

export function windowOf({ self }: DropRewardGroup) {
  const windowExpiresAt = self?.currentWindow?.expiresAt ?? undefined;
  // Without a date for the next eligibility, the next window is taken to start when the current
  // one ends.
  return { windowExpiresAt, nextWindowStartsAt: self?.nextEligibleAt ?? windowExpiresAt };
}

export const dailyDropsForCampaign = (campaign: DropsCampaign, now = clock().now()): DailyDrop[] =>
  groupsOf(campaign)
    .filter((group) => !isEvolutionGroup(group) && isDailyViewGroup(group) && !isRewardGroupCompleted(group))
    .map((group) => ({
      id: group.id,
      categoryLabel: categoryLabelOf(campaign),
      days: daysForGroup(group, campaign, now),
      ...windowOf(group),
      isAutoProgressable: group.progressCriteria?.isAutoProgressable ?? undefined,
      isUnlocked: !!group.self,
      isClaimable: group.self?.status === 'CLAIMABLE' && hasInGameReward(group),
      accountLinkURL: accountLinkURLOf(group),
    }));

/** A drop's score, by its finished days and then by today's minutes. */
function scoreOf({ days }: DailyDrop): number {
  // At most one day is in progress, so this list has one entry or none.
  const minutes = days.filter((day) => day.claimState === 'in-progress').map((day) => day.currentMinutes);
  // The factor makes finished days outweigh minutes: 3 days and 0 minutes score 3,000,000, ahead
  // of 1 day and 25 minutes with 1,000,025. The 0 keeps `Math.max` from returning -Infinity when
  // no day is in progress.
  return days.filter(isDayDone).length * 1_000_000 + Math.max(0, ...minutes);
}

/**
 * Only an explicit false counts. A group that doesn't say is treated as progressing by itself.
 */
const needsUnlocking = (drop: DailyDrop) => drop.isAutoProgressable === false;

/** The drops that can progress, the furthest first. */
const ranked = (drops: readonly DailyDrop[]) =>
  drops.filter((drop) => !needsUnlocking(drop) || drop.isUnlocked).sort((a, b) => scoreOf(b) - scoreOf(a));

/** Builds a card per brand, with a row per campaign. The drops of the balls track compete for one row in all. */
export function buildDailyDropCampaigns(
  campaigns: readonly DropsCampaign[],
  now = clock().now(),
): DailyDropCard[] {
  // A Map keeps insertion order, so cards appear in the order in which their brands first got a
  // row.
  const cards = new Map<string, DailyDropCard>();
  function addRow(campaign: DropsCampaign, row: DailyDrop, waiting: readonly DailyDrop[]) {
    const id = campaign.brandName || campaign.id;
    // Campaigns of one brand share a card, which keeps the title of the first one that added a
    // row.
    const card = cards.get(id) ?? { id, title: campaign.name ?? '', rows: [], queued: [] };
    card.rows.push(row);
    // A waiting drop is represented by the reward of its first day, whatever day it has reached.
    card.queued.push(...waiting.flatMap(({ days }) => days[0]?.reward ?? []));
    cards.set(id, card);
  }

  // Keyed by the drop object itself, so the lookups below must use these same objects and not
  // copies.
  const balls = new Map<DailyDrop, DropsCampaign>();
  for (const campaign of campaigns) {
    const groups = groupsById([campaign]);
    const drops = dailyDropsForCampaign(campaign, now);
    for (const drop of drops) {
      if (groups.get(drop.id)?.track === PARTNER_BALLS_TRACK_ID) balls.set(drop, campaign);
    }
    // Balls are taken out before the ranking. Otherwise one could win its campaign's row and
    // compete again below.
    const [row, ...waiting] = ranked(drops.filter((drop) => !balls.has(drop)));
    if (row) addRow(campaign, row, waiting);
  }

  const [ball] = ranked([...balls.keys()]);
  const ballCampaign = ball && balls.get(ball);
  if (ballCampaign) {
    // A ball that the viewer hasn't unlocked isn't queued, unlike the waiting drops of a campaign
    // above, where progressing by itself is enough.
    const waiting = [...balls.keys()].filter((drop) => drop !== ball && drop.isUnlocked);
    addRow(ballCampaign, ball, waiting);
  }

  // Rows that need unlocking go last on their card. The sort is stable, so the others keep their
  // order.
  for (const { rows } of cards.values())
    rows.sort((a, b) => Number(needsUnlocking(a)) - Number(needsUnlocking(b)));
  return [...cards.values()];
}

/**
 * Tells whether watching, subscribing or claiming can still move a group on. One that the viewer
 * hasn't started has no `self` and gives false.
 */
export function canMakeHighlightProgress(
  group: DropRewardGroup | null | undefined,
  now = clock().now(),
): boolean {
  if (!group?.self || isRewardGroupCompleted(group)) return false;
  const { current, required } = progressOf(group);
  const isSub = group.progressCriteria?.requirementType === 'SUB';
  // Once a day's minutes are watched, further ones count only from the next day on.
  const isToday = isDailyViewGroup(group) && !hasPassed(group.self.currentWindow?.expiresAt, now);
  // A daily drop with 30 of 30 minutes is used up while its window is open, and can progress again
  // once the window has ended.
  const hasEnough = (isSub || isToday) && required > 0 && current >= required;
  // A claimable group stays in even with its goal met, because the claim itself is still to be
  // made.
  return !hasEnough || group.self.status === 'CLAIMABLE';
}

export type HighlightFeatureOptions = Pick<
  FeaturedDropOptions,
  'canFeature' | 'activeDailyDropIDs' | 'channelId'
>;

const UNRESTRICTED: HighlightFeatureOptions = Object.freeze({});

/** Limits the highlight to groups that the viewer has started, and to the daily drops that the panel shows as rows. */
export function highlightFeatureOptions(
  campaigns: readonly DropsCampaign[],
  isOn: boolean,
  now = clock().now(),
): HighlightFeatureOptions {
  if (!isOn) return UNRESTRICTED;
  const groups = groupsById(campaigns);
  // Queued drops are left out on purpose of the id set: a daily drop that only waits behind a row
  // isn't featured.
  const rows = buildDailyDropCampaigns(campaigns, now).flatMap((card) => card.rows);
  return {
    // An id that isn't among the campaigns is refused, so the groups offered here must come from
    // the same campaigns.
    canFeature(rewardGroupID) {
      const group = groups.get(rewardGroupID);
      return !!group && canMakeHighlightProgress(group, now) && !isEvolutionGroup(group);
    },
    activeDailyDropIDs: new Set(rows.map(({ id }) => id)),
  };
}
