import { act, renderHook } from '@testing-library/react';
import { Activity, type ReactNode } from 'react';
import { beforeEach, expect, it, vi } from 'vitest';
import { useSecondsLeft, useTimeoutCountdown } from '#app/components';
import { createManualLifecycle, lifecycle, useNow } from '#app/platform';
import { createTestGraphQLClient, TestProviders } from '#test/kit';
import { useChatRestrictedReasonList } from './account-restrictions';
import {
  computeFollowSecondsRemaining,
  useFollowAgeGateSeconds,
  useFollowSecondsRemaining,
} from './follow-age';

const NOW = 1_767_000_000_000;
const MINUTE = 60_000;
beforeEach(() => void vi.useFakeTimers({ now: NOW }));

const pass = (ms: number) => act(() => vi.advanceTimersByTime(ms));

it('useFollowAgeGateSeconds lets a follower write a moment after they have followed for long enough', () => {
  const { result, rerender } = renderHook(({ followedAt }) => useFollowAgeGateSeconds(followedAt, 10), {
    initialProps: { followedAt: (NOW - 9 * MINUTE) as number | null },
  });
  expect(result.current).toBe(60);
  pass(MINUTE);
  expect(result.current).toBe(60);
  pass(100);
  expect([result.current, vi.getTimerCount()]).toEqual([0, 0]);
  rerender({ followedAt: null });
  expect(result.current).toBe(null);
  // A follow newer than the last render's clock must not lengthen the wait.
  expect(computeFollowSecondsRemaining(NOW + 5000, 10, NOW)).toBe(600);
});

it('useFollowAgeGateSeconds counts a follow up to the moment at which the mode begins', () => {
  const { result, rerender } = renderHook(({ minutes }) => useFollowAgeGateSeconds(NOW + MINUTE, minutes), {
    initialProps: { minutes: null as number | null },
  });
  pass(30 * MINUTE);
  rerender({ minutes: 10 });
  expect(result.current).toBe(0);
});

it('useFollowSecondsRemaining counts down the wait after a follow, and returns no time without one', () => {
  const { result, rerender } = renderHook(({ followedAt }) => useFollowSecondsRemaining(followedAt, 1), {
    initialProps: { followedAt: (NOW - 58_000) as number | null },
  });
  expect(result.current).toEqual({ secondsRemaining: 2, elapsed: false });
  pass(2000);
  expect(result.current).toEqual({ secondsRemaining: 0, elapsed: true });
  rerender({ followedAt: null });
  expect(result.current).toEqual({ secondsRemaining: null, elapsed: false });
});

it('useTimeoutCountdown counts a long timeout by the minute, and its end by the second', () => {
  const { result, rerender } = renderHook(
    ({ endsAt }) => useTimeoutCountdown(endsAt, { coarseAboveSeconds: 300 }),
    { initialProps: { endsAt: (NOW + 6 * MINUTE) as number | null } },
  );
  pass(59_000);
  expect(result.current.secondsRemaining).toBe(360);
  pass(1000);
  expect(result.current.secondsRemaining).toBe(300);
  pass(1000);
  expect(result.current).toEqual({ secondsRemaining: 299, elapsed: false });
  pass(299_000);
  expect(result.current).toEqual({ secondsRemaining: 0, elapsed: true });
  expect(vi.getTimerCount()).toBe(0);
  rerender({ endsAt: null });
  expect(result.current.elapsed).toBe(false);
});

/** A channel that asks accounts of less than 10 minutes for a verified address, and a viewer who has just signed up. */
const NEWCOMER = {
  channel: {
    __typename: 'User',
    id: '9',
    self: {
      __typename: 'UserSelfConnection',
      chatRestrictedReasons: ['VERIFIED_EMAIL_ONLY'],
      isModerator: false,
      isVIP: false,
      isFirstTimeChatter: false,
      follower: null,
      subscriptionBenefit: null,
    },
    chatSettings: {
      __typename: 'ChatSettings',
      accountVerificationOptions: {
        __typename: 'ChatAccountVerificationOptions',
        emailVerificationMode: 'PARTIAL',
        phoneVerificationMode: 'NONE',
        isModeratorExempt: false,
        isSubscriberExempt: false,
        isVIPExempt: false,
        partialEmailVerificationConfig: {
          __typename: 'ChatPartialVerificationConfig',
          minimumAccountAgeInMinutes: 10,
          minimumFollowerAgeInMinutes: 0,
          shouldRestrictBasedOnAccountAge: true,
          shouldRestrictBasedOnFollowerAge: false,
          shouldRestrictFirstTimeChatters: false,
        },
        partialPhoneVerificationConfig: null,
      },
    },
  },
  currentUser: {
    __typename: 'User',
    id: '7',
    createdAt: new Date(NOW).toISOString(),
    isEmailVerified: false,
    isPhoneNumberVerified: false,
  },
};

it.each<[what: string, useValue: () => unknown, before: unknown, after: unknown]>([
  ['useNow', () => useNow(MINUTE), NOW, NOW + 10 * MINUTE],
  [
    'useTimeoutCountdown',
    () => useTimeoutCountdown(NOW + 20 * MINUTE, { coarseAboveSeconds: 300 }).secondsRemaining,
    1200,
    600,
  ],
  ['useSecondsLeft', () => useSecondsLeft(NOW + 20 * MINUTE, MINUTE), 1200, 600],
  [
    'what closes the text field',
    () => useChatRestrictedReasonList('orla', true, '9').reasons,
    ['VERIFIED_EMAIL_ONLY'],
    [],
  ],
])('%s is up to date as soon as a hidden chat shows again', async (_what, useValue, before, after) => {
  const { client } = createTestGraphQLClient({ ChatRestrictedReasons: () => NEWCOMER });
  let mode: 'visible' | 'hidden' = 'visible';
  const wrapper = ({ children }: { children?: ReactNode }) => (
    <TestProviders graphql={client}>
      <Activity mode={mode}>{children}</Activity>
    </TestProviders>
  );
  const { result, rerender } = renderHook(useValue, { wrapper });
  await act(() => vi.advanceTimersByTimeAsync(10));
  expect(result.current).toEqual(before);
  mode = 'hidden';
  rerender();
  await act(() => vi.advanceTimersByTimeAsync(10 * MINUTE - 10));
  mode = 'visible';
  rerender();
  expect(result.current).toEqual(after);
});

it('useChatRestrictedReasonList: a viewer who has verified their address elsewhere may write once they are back', async () => {
  const app = createManualLifecycle();
  lifecycle.install(app);
  const viewer = { ...NEWCOMER.currentUser };
  const { client } = createTestGraphQLClient({
    ChatRestrictedReasons: () => ({ ...NEWCOMER, currentUser: { ...viewer } }),
  });
  const { result } = renderHook(() => useChatRestrictedReasonList('orla', true, '9').reasons, {
    wrapper: ({ children }) => <TestProviders graphql={client}>{children}</TestProviders>,
  });
  await act(() => vi.advanceTimersByTimeAsync(10));
  expect(result.current).toEqual(['VERIFIED_EMAIL_ONLY']);
  app.moveTo('background');
  viewer.isEmailVerified = true;
  app.moveTo('active');
  await act(() => vi.advanceTimersByTimeAsync(100));
  expect(result.current).toEqual([]);
});
