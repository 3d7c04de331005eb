import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { createListeners } from '#app/platform';
import type { AdState, AdStateController } from '#app/player';
import { useAdStatsRecord } from './ad-record';

it('useAdStatsRecord stamps each ad once, and keeps the last one after the pod', () => {
  vi.useFakeTimers({ now: 0 });
  let state: AdState = { playing: false };
  const listeners = createListeners();
  const controller = { getState: () => state, subscribe: listeners.add } as unknown as AdStateController;
  const { result } = renderHook(() => useAdStatsRecord(controller));
  function report(adPosition: number | null) {
    vi.advanceTimersByTime(1000);
    const ad = { adSessionId: 'pod', adPlacementId: '', rollType: 'MIDROLL' };
    state = adPosition ? { playing: true, ad: { ...ad, adPosition } } : { playing: false };
    act(() => listeners.notify());
    return result.current?.impressionTime;
  }
  expect([null, 1, 1, 2, null].map(report)).toEqual([undefined, 2000, 2000, 4000, 4000]);
  expect(result.current).toMatchObject({ id: undefined, adPosition: 2 });
});
