import { act, renderHook } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { TheatreStoreProvider } from '#app/theatre-session';
import {
  advanceCorvaleDisclosures,
  finishCorvaleDisclosureExit,
  IDLE_CORVALE_DISCLOSURES,
  planCorvaleDisclosures,
} from './planner';
import { useCclDwell, useDisclosureTurn } from './use-disclosure-turn';

beforeEach(() => void vi.useFakeTimers());

const after = (ms: number) => act(() => void vi.advanceTimersByTime(ms));

it('useDisclosureTurn shows the labels tag for 5 s, and the paid-promotion tag after its exit', () => {
  const { result, rerender } = renderHook(
    (isPlaying) => useDisclosureTurn(useCclDwell('7', isPlaying) && isPlaying, isPlaying).drawn,
    { initialProps: false, wrapper: TheatreStoreProvider },
  );
  after(9000);
  rerender(true);
  after(4999);
  expect(result.current).toBe('ccl');
  after(1);
  expect(result.current).toBeNull();
  after(300);
  expect(result.current).toBe('paidPromotion');
});

it('useCclDwell counts only time on screen, from the start after each interruption', () => {
  const { result, rerender } = renderHook((isShowing) => useCclDwell('7', isShowing), {
    initialProps: true,
    wrapper: TheatreStoreProvider,
  });
  after(4000);
  rerender(false);
  after(60_000);
  rerender(true);
  after(4999);
  expect(result.current).toBe(true);
  after(1);
  expect(result.current).toBe(false);
});

it('useDisclosureTurn lets the paid-promotion tag leave before a labels tag that arrives late', () => {
  const { result, rerender } = renderHook((isOwed) => useDisclosureTurn(isOwed, true).drawn, {
    initialProps: false,
  });
  rerender(true);
  expect(result.current).toBeNull();
  after(300);
  expect(result.current).toBe('ccl');
});

it('planCorvaleDisclosures ignores the finish of an older exit, and swaps at once without animation', () => {
  const labels = advanceCorvaleDisclosures(IDLE_CORVALE_DISCLOSURES, 'ccl', true);
  const leaving = advanceCorvaleDisclosures(labels, null, true);
  expect(finishCorvaleDisclosureExit(leaving, 0)).toBe(leaving);
  expect(planCorvaleDisclosures(labels, { cclOwesDwell: false, animateExit: false })).toEqual({
    holdPaidPromotion: false,
    showCcl: false,
  });
});
