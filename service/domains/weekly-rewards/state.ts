/*
 * Keeps each world's weekly rewards events by channel and its visits by viewer and channel, and
 * works out a viewer's standing from the two. There is no standing until the channel's event has
 * been started.
 */
import { perWorld, type World, type WorldUser } from '../../world';

const HOUR = 3_600_000;
const WEEK = 7 * 24 * HOUR;

export const DAYS_REQUIRED = 4;

/**
 * The index equals the number of weeks earned before, so a viewer with none is working on tier 1.
 */
export const TIERS = [250, 500, 1000, 1500].map((channelPoints, index) => ({
  tier: index + 1,
  channelPoints,
  badge: { id: `weekly-${index + 1}`, imageURL: `/images/weekly-badge/${index + 1}.svg` },
}));

interface Visits {
  /** Days visited this week. */
  days: number;
  /** Weeks earned before this one. */
  earlierWeeks: number;
}

/** An event that is in the middle of its second week. */
function createEvent(channel: WorldUser, now: number) {
  // Going back one and a half weeks, rounded down to the hour, puts the first reset about half a
  // week ago and the second about half a week ahead. The fourth and last ends the event.
  const start = Math.floor((now - 1.5 * WEEK) / HOUR) * HOUR;
  const weekResetDates = TIERS.map(({ tier }) => new Date(start + tier * WEEK).toISOString());
  return {
    id: `weekly-${channel.id}`,
    daysRequiredPerWeek: DAYS_REQUIRED,
    endDate: weekResetDates.at(-1),
    weekResetDates,
    rewardTiers: TIERS,
  };
}

const stateOf = perWorld(() => ({
  events: new Map<string, ReturnType<typeof createEvent>>(),
  visits: new Map<string, Visits>(),
}));

export const eventOf = (world: World, channel: WorldUser) => stateOf(world).events.get(channel.id);

export function startEvent(world: World, channel: WorldUser): void {
  stateOf(world).events.set(channel.id, createEvent(channel, world.now()));
}

export function visitsOf(world: World, viewer: WorldUser, channel: WorldUser): Visits {
  const { visits } = stateOf(world);
  const key = `${viewer.id}:${channel.id}`;
  const own = visits.get(key) ?? { days: 1, earlierWeeks: 1 };
  // Stored even when it is only read, so callers share one object and can change its days in
  // place.
  visits.set(key, own);
  return own;
}

export function weeklyRewardsOf(world: World, viewer: WorldUser, channel: WorldUser) {
  const eventConfig = eventOf(world, channel);
  if (!eventConfig) return null;
  const { days, earlierWeeks } = visitsOf(world, viewer, channel);
  // The current week counts as soon as it is earned: 4 days after 1 earlier week make 2
  // accumulated weeks.
  const hasEarned = days >= DAYS_REQUIRED;
  return {
    daysVisitedThisWeek: days,
    accumulatedWeeks: earlierWeeks + Number(hasEarned),
    hasEarnedWeeklyRewardThisWeek: hasEarned,
    hasVisitedToday: true,
    currentReward: TIERS[earlierWeeks],
    eventConfig,
  };
}
