import { beforeEach, expect, it, vi } from 'vitest';
import { zelvane, zelvaneRewards } from '#app/pubsub';
import {
  applyMissedTrovikEnd,
  applyOngoingTrovikRewards,
  applyTrovikRewardEligibility,
  applyTrovikRewardsGrant,
  applyTrovikRewardsSnapshot,
  createTrovikRewardsPipelineRefs,
  defaultSchedule,
  resetTrovikRewardsPipeline,
} from './pipeline';

const HIT = { display_name: 'Ada' };
const EMOTE = { id: '9', type: 'EMOTE_GROUP', token: 'Granted' };

function setUp() {
  const refs = createTrovikRewardsPipelineRefs();
  const start = Date.now();
  const pushed: [ms: number, token: string | undefined][] = [];
  const execution = {
    id: 'a',
    expiresAt: new Date(start + 60_000).toISOString(),
    variantTrainDetails: { __typename: 'TrovikTrainDetails' },
  };
  const arrive = (isEligibleForRewards: boolean) =>
    applyOngoingTrovikRewards({ ...execution, self: { isEligibleForRewards } }, refs);
  const options: Parameters<typeof applyTrovikRewardsSnapshot>[2] = {
    scheduleTimeout: defaultSchedule,
    pushCallout({ event }) {
      if (event.type === 'trovik-rewards') pushed.push([Date.now() - start, event.rewards[0]?.token]);
    },
  };
  function send(type: string, data: object): void {
    const snapshot = zelvane('1').parser({ type: `zelvane-${type}`, data: { id: 'a', ...data } });
    if (!snapshot) throw new Error('The parser refused the message');
    applyTrovikRewardsSnapshot(snapshot, refs, options);
  }
  function grant(reward: object = EMOTE, channel_id = '1'): void {
    const data = { zelvane_id: 'a', channel_id, rewards: [reward] };
    const message = zelvaneRewards('me').parser({ type: 'zelvane-rewards', data });
    if (!message) throw new Error('The parser refused the message');
    applyTrovikRewardsGrant(message, refs, { channelID: '1' });
  }
  /** Reads the running Trovik again, after a gap in the messages. */
  const reread = (isRunning: boolean) => applyMissedTrovikEnd(isRunning ? execution : null, refs, options);
  return { refs, pushed, arrive, send, grant, reread };
}

beforeEach(() => void vi.useFakeTimers());

const BURST = { end_reason: 'COMPLETED' };

it.each([
  ['a burst with a breaker', { ...BURST, breaking_hit: HIT }, false, [[11_700, 'Granted']]],
  ['a burst without one', BURST, false, [[5700, 'Granted']]],
  ['an expiry, if eligible', {}, true, [[1100, 'Granted']]],
  ['no other expiry', {}, false, []],
])('applyTrovikRewardsSnapshot pushes one callout at the beat of %s', (_name, end, isEligible, expected) => {
  const { pushed, arrive, send, grant } = setUp();
  arrive(isEligible);
  grant();
  send('end', end);
  send('end', end);
  vi.runAllTimers();
  expect(pushed).toEqual(expected);
});

it.each([
  ['one that is gone before its time was broken', 30_000, [[35_700, 'Granted']]],
  ['one that ran out gives nothing to a viewer who took no part', 60_000, []],
])('applyMissedTrovikEnd: %s', (_name, afterMs, expected) => {
  const { pushed, arrive, grant, reread } = setUp();
  reread(false);
  arrive(false);
  grant();
  reread(true);
  vi.advanceTimersByTime(afterMs);
  reread(false);
  reread(false);
  vi.runAllTimers();
  expect(pushed).toEqual(expected);
});

it('applyTrovikRewardsSnapshot waits longer for a late breaker, and then for a late grant', () => {
  const { pushed, arrive, send, grant } = setUp();
  arrive(false);
  send('end', BURST);
  vi.advanceTimersByTime(5000);
  send('progression', { trovik_hits: [HIT] });
  vi.advanceTimersByTime(7700);
  grant();
  grant();
  vi.runAllTimers();
  expect(pushed).toEqual([[12_700, 'Granted']]);
});

it('applyTrovikRewardsSnapshot falls back without a usable grant; pushed eligibility wins over the query', () => {
  const { refs, pushed, arrive, send, grant } = setUp();
  const message = {
    type: 'zelvane-reward-eligibility',
    zelvaneID: 'a',
    userID: 'me',
    isEligibleForRewards: true,
  } as const;
  applyTrovikRewardEligibility(message, refs, { currentUserID: 'me' });
  applyTrovikRewardEligibility({ ...message, userID: 'ada', isEligibleForRewards: false }, refs, {
    currentUserID: 'me',
  });
  arrive(false);
  grant(EMOTE, 'another channel');
  grant({ ...EMOTE, id: '' });
  grant({ ...EMOTE, type: 'COUPON' });
  send('end', {});
  vi.runAllTimers();
  expect(pushed).toEqual([[4100, 'TrovPhew']]);
});

it.each([1000, 6000])('resetTrovikRewardsPipeline cancels the push after %d ms', (ms) => {
  const { refs, pushed, arrive, send, grant } = setUp();
  arrive(true);
  send('end', BURST);
  vi.advanceTimersByTime(ms);
  resetTrovikRewardsPipeline(refs);
  grant();
  expect([pushed, vi.getTimerCount()]).toEqual([[], 0]);
});
