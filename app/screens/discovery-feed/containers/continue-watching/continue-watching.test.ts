import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import type { PlayerAPI } from '#app/player';
import { peekPlayhead, rememberPlayhead } from './playheads';
import { useVodResumeSeek } from './resume-seek';

it.each([
  ['the playhead', 754, [754]],
  ['the beginning, if that was its end', 3723, []],
])('useVodResumeSeek resumes at %s, and keeps the playhead current from there', (_where, seconds, seeks) => {
  const playhead = { current: seconds };
  const [seek, onVideoPlaying] = [vi.fn(), vi.fn()];
  const options = { playhead, lengthSeconds: 3723, onVideoPlaying };
  const { result } = renderHook(() => useVodResumeSeek(options));
  const { callbacks } = result.current;
  callbacks.onInit({ seek } as unknown as PlayerAPI);
  expect(seek.mock.calls.flat()).toEqual(seeks);
  expect([result.current.isResumed, playhead.current]).toEqual([false, seconds]);
  act(() => {
    for (const position of [755, 756]) callbacks.onProgress({ position });
  });
  expect([result.current.isResumed, playhead.current]).toEqual([true, 756]);
  act(() => callbacks.onPlaybackStateChanged('loading'));
  expect(result.current.isResumed).toBe(false);
  expect(onVideoPlaying).toHaveBeenCalledOnce();
});

it('peekPlayhead ignores a playhead that is older than the resume point', () => {
  rememberPlayhead('v', { seconds: 800, nodePosition: 754 });
  expect([peekPlayhead('v', 754), peekPlayhead('v', 900)]).toEqual([800, undefined]);
});
