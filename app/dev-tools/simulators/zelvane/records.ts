/*
 * Makes the records that simulated Zelvane messages carry: progress, whole executions and the
 * standings of a shared run. Goals and totals are computed from the level, so the numbers agree as
 * a script moves up. Times come from the platform's clock when a function is called, so a message
 * for later needs its delay passed in.
 */
import { clock } from '#app/platform';
import { otherThan, TEST_CHATTER, TEST_PARTNER, type TestAccount } from '../../test-accounts';

const LEVEL_SECONDS = 300;
const REWARD_EMOTES = [
  { id: '7101', token: 'ZelToot' },
  { id: '7103', token: 'ZelChuff' },
  { id: '7105', token: 'ZelZoom' },
];

/**
 * Narrows a test account to the fields of a user record, so no other account fields end up in the
 * messages.
 */
export const personOf = ({ id, displayName }: Pick<TestAccount, 'id' | 'displayName'>) => ({
  id,
  displayName,
  profileImageURL: '',
});

/**
 * The quantities match those in PARTICIPATIONS, 5 SUBS and 400 ZIBS, so change both together.
 */
const CONDUCTORS = [
  { source: 'SUBS', user: personOf(TEST_CHATTER), participation: [{ source: 'SUBS', quantity: 5 }] },
  { source: 'ZIBS', user: personOf(TEST_PARTNER), participation: [{ source: 'ZIBS', quantity: 400 }] },
];

export const PARTICIPATIONS = [
  { source: 'ZIBS', action: 'CHEER', quantity: 400 },
  { source: 'SUBS', action: 'TIER_1_SUB', quantity: 5 },
];

/**
 * Level 1 needs 1600, level 2 needs 2100 and level 3 needs 2600.
 */
const goalOf = (level: number) => 1100 + 500 * level;
/**
 * Sums the goals of all levels below this one: 0 at level 1, 1600 at level 2, and 1600 + 2100 =
 * 3700 at level 3. Levels below 1 also give 0, which ends the recursion.
 */
const totalBefore = (level: number): number => (level > 1 ? totalBefore(level - 1) + goalOf(level - 1) : 0);

/**
 * The progression counts within the level, while the total spans all levels: 100 into level 2
 * gives a total of 1700. Nothing caps the progression at the goal, so callers choose amounts that
 * stay below it.
 */
export const progressAt = (level: number, progression: number) => ({
  level: { value: level, goal: goalOf(level) },
  progression,
  goal: goalOf(level),
  total: totalBefore(level) + progression,
  remainingSeconds: LEVEL_SECONDS,
  allTimeHighState: 'NONE',
});

/** When a level that starts after `delayMs` runs out. */
export const levelExpiry = (delayMs = 0): string =>
  new Date(clock().now() + delayMs + LEVEL_SECONDS * 1000).toISOString();

/** A running Zelvane, as a start, a conversion or a merge carries it. */
export const simulatedExecution = (overrides: object = {}) => ({
  id: 'debug-zelvane',
  startedAt: new Date(clock().now()).toISOString(),
  expiresAt: levelExpiry(),
  endedAt: null,
  isActive: true,
  isGoldenPelkoTrain: false,
  isTreasureTrain: false,
  progress: progressAt(1, 200),
  conductors: CONDUCTORS,
  participations: PARTICIPATIONS,
  allTimeHigh: { level: { value: 6 }, total: totalBefore(6) },
  self: { isEligibleForRewards: true },
  config: {
    primaryHexColor: '1F69FF',
    calloutEmote: REWARD_EMOTES[0],
    participationConversionRates: [
      { source: 'SUBS', value: 500 },
      { source: 'ZIBS', value: 1 },
    ],
    potentialRewards: REWARD_EMOTES.map((emote, index) => ({
      level: index + 1,
      value: { type: 'EMOTE', emote },
    })),
    conductorRewards: [],
  },
  ...overrides,
});

/**
 * The total doubles as the progression and the level is fixed at 2, so a member's standing doesn't
 * follow the script's own progress.
 */
export const memberOf = (user: ReturnType<typeof personOf>, total: number, allTimeHighState = 'NONE') => ({
  user,
  channelProgress: {
    id: `${user.id}:progress`,
    total,
    goal: 1000,
    progression: total,
    level: { value: 2, goal: goalOf(2) },
    allTimeHighState,
  },
});

/** The standings of a Zelvane that the open channel shares with one other. */
export function sharedDetails(channelID: string, allTimeHighState = 'NONE') {
  // Only the open channel's standing takes the all-time-high state. The other member keeps the
  // default of NONE.
  const own = personOf({ id: channelID, displayName: 'This channel' });
  return {
    id: channelID,
    sharedProgress: [
      memberOf(own, 2400, allTimeHighState),
      memberOf(personOf(otherThan(channelID, TEST_PARTNER)), 1200),
    ],
    sharedConductors: [{ user: own, conductors: CONDUCTORS }],
  };
}
