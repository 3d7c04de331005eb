/*
 * Checks the model's pure functions with small hand-made records, from contributor summaries and
 * emote groups to payloads, countdowns and the time an ending shows. Malformed records are cast to
 * `never`, since their shapes would not pass the type check.
 */
import { expect, it } from 'vitest';
import type { ZelvanePayload } from '../../kernel';
import { contributorSummaryFromConductors } from './conductors';
import { groupEmoteRewardsByLevel } from './expanded';
import { ongoingApproachingToSnapshot, ongoingZelvaneToPayload } from './payload';
import { zelvaneEndingDwellMs } from './variants';

it('contributorSummaryFromConductors prefers SUBS on a tie, skips the nameless and counts sources', () => {
  const conductor = (source: string, displayName: string | null, quantity: number) => ({
    source,
    user: { displayName },
    participation: [{ source, quantity }],
  });
  // The nameless conductor has the largest quantity, so a result of Sue proves that it was skipped
  // and not merely outranked.
  const conductors = [conductor('ZIBS', 'Zed', 5), conductor('SUBS', 'Sue', 5), conductor('SUBS', null, 9)];
  expect(contributorSummaryFromConductors(conductors)).toEqual({
    topContributorDisplayName: 'Sue',
    participantCount: 2,
  });
});

it('groupEmoteRewardsByLevel rises by level, with the last listed first', () => {
  const reward = (id: string, level: number | null) => ({ level, value: { type: 'EMOTE', emote: { id } } });
  // The levels arrive as 2, 1, 2, so the expected order needs both the sort by level and the
  // reversal within level 2. D has no level and disappears.
  const groups = groupEmoteRewardsByLevel([
    reward('A', 2),
    reward('B', 1),
    reward('C', 2),
    reward('D', null),
  ]);
  expect(groups.map(({ level, emotes }) => [level, ...emotes.map(({ id }) => id)])).toEqual([
    [1, 'B'],
    [2, 'C', 'A'],
  ]);
});

it('ongoingZelvaneToPayload survives a malformed record, and ignores an inactive one', () => {
  // Each bad value takes a different route: -3 is raised to 1, NaN becomes 0, the null conductor
  // is dropped, and the text in place of the rewards list counts as empty.
  const progress = { level: { value: -3 }, goal: Number.NaN };
  const execution = { id: 'a', progress, conductors: [null], config: { potentialRewards: 'none' } } as never;
  expect(ongoingZelvaneToPayload(execution, '1')).toMatchObject({ level: 1, goal: 0, participantCount: 0 });
  expect(ongoingZelvaneToPayload({ id: 'a', isActive: false }, '1')).toBeNull();
});

it('ongoingZelvaneToPayload tells its own channel from those that share the train', () => {
  const progressOf = (id: string, total: number, allTimeHighState: string) => ({
    user: { id, displayName: id },
    channelProgress: { total, allTimeHighState },
  });
  // The own channel sits in the middle, so picking by position would fail. Its total of 0 gives
  // `sharedChannelContributed` false although its record is reached. Of the others, only 'last'
  // has reached a record.
  const sharedProgress = [
    progressOf('first', 500, 'NONE'),
    progressOf('own', 0, 'REACHED'),
    progressOf('last', 500, 'REACHED'),
  ];
  const execution = { id: 'a', sharedZelvaneDetails: { id: 'first', sharedProgress } } as never;
  expect(ongoingZelvaneToPayload(execution, 'own')).toMatchObject({
    sharedAthReached: true,
    sharedChannelContributed: false,
    expanded: { otherChannelRecords: [{ id: 'last' }] },
  });
});

it.each([
  [6, 40],
  [5, 15],
])('ongoingApproachingToSnapshot: a goal of %i leaves %i s', (goal, seconds) => {
  // A goal of 6 is above 5 and takes the 40 s for two events, while a goal of 5 takes the 15 s for
  // one. The step-down delay is 40 in both cases, as it does not depend on the goal.
  const eventsRemaining = [
    { events: 2, secondsRemaining: 40 },
    { events: 1, secondsRemaining: 15 },
  ];
  expect(ongoingApproachingToSnapshot({ goal, eventsRemaining }, '1')).toMatchObject({
    approachingSecondsRemaining: seconds,
    stepDownDelaySeconds: 40,
  });
});

// The first row shows that MYTHIC is decided before the community reward, and the third that the
// reward counts only for a COMMUNITY train: it gets 31_005 for its record alone.
it.each([
  [{ zelvaneType: 'MYTHIC', allTimeHighState: 'REACHED', communityRewardReached: true }, 42_005],
  [{ zelvaneType: 'COMMUNITY', expanded: { community: { reached: true } } }, 25_005],
  [{ communityRewardReached: true, allTimeHighState: 'REACHED' }, 31_005],
  [{ zelvaneType: 'COMMUNITY' }, 19_005],
])('zelvaneEndingDwellMs of %j is %i', (payload, ms) => {
  expect(zelvaneEndingDwellMs(payload as ZelvanePayload)).toBe(ms);
});
