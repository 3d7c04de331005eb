import { renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { usePlatform } from '#app/platform';
import { TestProviders } from '#test/kit';
import { type CallInState, useCallInImpressions } from './analytics';

it('useCallInImpressions: reports the mount and each change once, until 32 other channels evict the first', () => {
  const { result, rerender } = renderHook(
    (props: { state: CallInState; channelID: string }) => {
      useCallInImpressions({ ...props, broadcastID: '123', currentUserID: '1' });
      return usePlatform().analytics;
    },
    { initialProps: { state: 'hidden', channelID: 'a' }, wrapper: TestProviders },
  );
  const track = vi.spyOn(result.current, 'track');
  const stepsOfA = () =>
    track.mock.calls.flatMap(([, props]) => (props?.channel_id === 'a' ? props.step : []));

  for (const state of ['request', 'hidden', 'request', 'requested'] as const)
    rerender({ state, channelID: 'a' });
  expect(stepsOfA()).toEqual(['requests_impression_mobile', 'requests_on', 'requested']);

  for (let other = 0; other < 32; other++) rerender({ state: 'request', channelID: String(other) });
  rerender({ state: 'requested', channelID: 'a' });
  expect(stepsOfA().slice(3)).toEqual(['requests_impression_mobile', 'requested']);
});
