import { act, render } from '@testing-library/react';
import type { ReactNode } from 'react';
import { beforeEach, expect, it, vi } from 'vitest';
import type { PlatformFlags } from '#app/platform';
import { zelvane, zelvaneApproaching, zelvaneRewardEligibility } from '#app/pubsub';
import { ChannelProvider } from '#app/theatre-session';
import { createTestPlatform, createTestPush, renderHookWithProviders, testChannel } from '#test/kit';
import { useCondensedZelvaneDisplayState, useZelvaneSecondsRemaining } from './display-hooks';
import {
  useShouldShowPlayerZelvane,
  ZV_LANDSCAPE_AVAILABILITY_FLAG,
  ZV_LANDSCAPE_EXPERIMENT_FLAG,
} from './eligibility';
import { useZelvaneOverlayState, ZELVANE_ENDING_MS } from './use-overlay-state';

beforeEach(() => void vi.useFakeTimers());

const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));

const RUNNING = {
  id: 'train',
  isActive: true,
  progress: { level: { value: 3 }, progression: 50, goal: 200 },
  config: { primaryHexColor: '00aa88' },
};

async function watch(execution: object | null) {
  const push = createTestPush();
  const channel = { zelvane: { execution } };
  const { result } = renderHookWithProviders(() => useZelvaneOverlayState('1', 'me'), {
    push: push.client,
    graphql: { GetOngoingZelvane: () => ({ user: { channel: structuredClone(channel) } }) },
  });
  await pass(100);
  const send = (topic: { topic: string | null }, type: string, data: object) =>
    act(() => push.send(topic, { type, data }));
  return {
    result,
    channel,
    push,
    progress: (type: string, data = {}) =>
      send(zelvane('1'), `zelvane-${type}`, { id: 'train', progress: RUNNING.progress, ...data }),
    approach: () =>
      send(zelvaneApproaching('1'), 'zelvane-approaching', {
        channel_id: '1',
        goal: 10,
        events_remaining_durations: { 1: 60, 2: 20 },
      }),
    qualify: (userID: string) =>
      send(zelvaneRewardEligibility('me'), 'zelvane-reward-eligibility', {
        zelvaneID: 'train',
        userID,
        isEligibleForRewards: true,
      }),
  };
}

it('useZelvaneOverlayState: messages act on a train that is shown from the query', async () => {
  const { result, approach, qualify, progress } = await watch(RUNNING);
  const seeded = result.current;
  expect(seeded).toMatchObject({ state: 'in_progress', level: 3, progress: 0.25 });
  approach();
  qualify('somebody else');
  expect(result.current).toBe(seeded);
  qualify('me');
  progress('level-up');
  expect(result.current).toMatchObject({
    state: 'level_up',
    isEligibleForRewards: true,
    creatorColorHex: '00aa88',
  });
});

it('useZelvaneOverlayState: clears an ended train for good, unless another starts', async () => {
  const { result, progress } = await watch(RUNNING);
  progress('end');
  await pass(ZELVANE_ENDING_MS - 1);
  expect(result.current.state).toBe('ending');
  await pass(1);
  expect(result.current.state).toBe('inactive');
  progress('end');
  progress('start', { id: 'next' });
  await pass(ZELVANE_ENDING_MS);
  expect(result.current).toMatchObject({ state: 'starting', trainID: 'next' });
  expect(result.current.creatorColorHex).toBeUndefined();
});

it('useZelvaneOverlayState: steps an approach down, and ignores a Trovik from its first message on', async () => {
  const { result, approach, progress } = await watch(null);
  approach();
  expect(result.current).toMatchObject({ approachingRemaining: 2, approachingTotalDots: 3 });
  await pass(20_000);
  expect(result.current.approachingRemaining).toBe(1);
  progress('start', { variantTrainDetails: { __typename: 'TrovikTrainDetails' } });
  progress('progression');
  expect(result.current.state).toBe('inactive');
});

it('useZelvaneOverlayState: shows a treasure once, and a record on every progress message', async () => {
  const { result, progress } = await watch(null);
  const treasure = { treasureTrainDetails: { status: 'REACHED' } };
  const record = { progress: { ...RUNNING.progress, allTimeHighState: 'REACHED' } };
  for (const [type, data, state] of [
    ['progression', treasure, 'treasure_reached'],
    ['progression', treasure, 'in_progress'],
    ['progression', record, 'ath_reached'],
    ['level-up', record, 'level_up'],
    ['progression', record, 'ath_reached'],
  ] as const) {
    progress(type, data);
    expect(result.current.state).toBe(state);
  }
});

it('useZelvaneOverlayState: a late answer ends no announcement', async () => {
  const { result, progress, channel, push } = await watch(null);
  const reconnect = async () => {
    for (const status of ['subscribed', 'unsubscribed', 'subscribed'])
      act(() => push.setStatus(zelvane('1'), status));
    await pass(30_000);
  };
  progress('start');
  channel.zelvane.execution = RUNNING;
  await reconnect();
  expect(result.current).toMatchObject({ state: 'starting', creatorColorHex: '00aa88' });
  channel.zelvane.execution = { ...RUNNING, progress: { ...RUNNING.progress, level: { value: 4 } } };
  await reconnect();
  expect(result.current).toMatchObject({ state: 'in_progress', level: 4 });
});

it('useZelvaneOverlayState: drops a train that ended while the connection was down', async () => {
  const { result, progress, channel, push } = await watch(RUNNING);
  act(() => push.setStatus(zelvane('1'), 'subscribed'));
  progress('progression');
  channel.zelvane.execution = null;
  for (const status of ['unsubscribed', 'subscribed']) act(() => push.setStatus(zelvane('1'), status));
  await pass(30_000);
  expect(result.current.state).toBe('inactive');
});

it('useCondensedZelvaneDisplayState announces each train once, also if its view is mounted again', () => {
  const display = {} as ReturnType<typeof useCondensedZelvaneDisplayState>;
  function Display({ announcedID }: { announcedID: string }) {
    Object.assign(
      display,
      useCondensedZelvaneDisplayState({ visible: true, pillDefault: false, announcedID }),
    );
    return null;
  }
  const inTheatre = (content: ReactNode) => (
    <ChannelProvider value={testChannel()}>{content}</ChannelProvider>
  );
  const { rerender } = render(inTheatre(<Display announcedID="train" />));
  expect(display.displayState).toBe('banner');
  act(() => display.shrink());
  rerender(inTheatre(null));
  rerender(inTheatre(<Display announcedID="train" />));
  expect(display.displayState).toBe('pill');
  rerender(inTheatre(<Display announcedID="next" />));
  expect(display.displayState).toBe('banner');
});

it('useZelvaneSecondsRemaining ticks once a minute', async () => {
  const expiresAt = new Date(Date.now() + 90_500).toISOString();
  const { result } = renderHookWithProviders(() => useZelvaneSecondsRemaining(expiresAt));
  await pass(59_999);
  expect(result.current).toBe(90);
  await pass(1);
  expect(result.current).toBe(30);
});

it.each([
  ['landscape-one-chat', 'one_chat', 'both_no_chat_pill', false, true, true],
  ['landscape-no-chat', 'both', 'both', false, true, true],
  ['landscape-no-chat', 'both', 'one_chat', false, false, true],
  ['landscape-no-chat', 'one_chat', 'both', false, false, false],
  ['landscape-column-chat', 'both', 'both', false, false, false],
  ['landscape-one-chat', 'both', 'both', true, false, false],
] as const)(
  'useShouldShowPlayerZelvane: %s, availability %s, experiment %s, ad %s',
  (stageMode, availability, experiment, isAdShowing, shows, readsExperiment) => {
    const { platform } = createTestPlatform({
      flags: { [ZV_LANDSCAPE_AVAILABILITY_FLAG]: availability, [ZV_LANDSCAPE_EXPERIMENT_FLAG]: experiment },
    });
    const read = vi.spyOn(platform.flags as PlatformFlags, 'getString');
    const facts = { isLive: true, stageMode, isAdShowing, isPlayerMinimized: false };
    const { result } = renderHookWithProviders(() => useShouldShowPlayerZelvane(facts), { platform });
    expect(result.current).toBe(shows);
    expect(read.mock.calls.some(([name]) => name === ZV_LANDSCAPE_EXPERIMENT_FLAG)).toBe(readsExperiment);
  },
);
