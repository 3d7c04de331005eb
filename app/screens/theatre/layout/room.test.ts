import { renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import { useIsCalloutShown, useTakenRoom } from './room';

it('useTakenRoom gives the room back when its part is hidden or unmounts', () => {
  const isShown = renderHook(useIsCalloutShown).result;
  const callout = renderHook((height: number) => useTakenRoom('callout', height), { initialProps: 96 });
  expect(isShown.current).toBe(true);
  callout.rerender(0);
  expect(isShown.current).toBe(false);
  callout.rerender(96);
  callout.unmount();
  expect(isShown.current).toBe(false);
});
