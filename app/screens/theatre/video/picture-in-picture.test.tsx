import { renderHook } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { installFakeHost } from '#test/kit';
import { useArmOsPipWhileDocked, useReclaimPipLeaseOnExpand } from './picture-in-picture';

const calls: string[] = [];
const note = (name: string) => () => void calls.push(name);
const taken = () => calls.splice(0).join(' ');
const nextFrame = () => vi.advanceTimersByTime(20);

beforeEach(() => {
  vi.useFakeTimers();
  calls.length = 0;
  installFakeHost({
    VexoraPictureInPicture: { prime: note('prime'), disableAutoEnter: note('disable') },
  });
});

it('useReclaimPipLeaseOnExpand takes the player back when the theatre grows again', () => {
  const propsOf = (isCompactPlayer: boolean, canWarmOsPip = true) => ({
    isCompactPlayer,
    canWarmOsPip,
    reassert: note('reassert'),
  });
  const { rerender } = renderHook(useReclaimPipLeaseOnExpand, { initialProps: propsOf(true) });
  rerender(propsOf(false));
  expect(taken()).toBe('reassert');
  nextFrame();
  expect(taken()).toBe('prime');
  rerender(propsOf(true));
  rerender(propsOf(false));
  rerender(propsOf(true));
  nextFrame();
  expect(taken()).toBe('reassert');
  rerender(propsOf(false, false));
  nextFrame();
  expect(taken()).toBe('reassert');
});

it('useArmOsPipWhileDocked arms picture-in-picture only for a docked theatre that plays', () => {
  const propsOf = (isTheatreDocked: boolean, canPrime = true, isPipActive = false) => ({
    isTheatreDocked,
    canPrime,
    isPipActive,
    reassert: note('reassert'),
  });
  const { rerender, unmount } = renderHook(useArmOsPipWhileDocked, { initialProps: propsOf(true) });
  nextFrame();
  expect(taken()).toBe('reassert prime');
  rerender(propsOf(true, true, true));
  rerender(propsOf(false));
  nextFrame();
  expect(taken()).toBe('');
  rerender(propsOf(true, false));
  expect(taken()).toBe('disable');
  rerender(propsOf(true));
  unmount();
  nextFrame();
  expect(taken()).toBe('reassert disable');
});
