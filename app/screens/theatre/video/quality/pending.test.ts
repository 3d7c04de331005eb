/*
 * Steps a fake clock through a change to 480p and reads the pending mark after each of three
 * steps: the wait before the player's report, the report itself, and five more seconds.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import type { PlayerQualities } from '#app/player';
import { createTheatreStore } from '#app/theatre-session';
import { watchQualityChange } from './pending';

beforeEach(() => void vi.useFakeTimers());

/**
 * 480p already plays here by automatic choice, so only a report with `auto: false` can confirm the
 * pick.
 */
const AUTO: PlayerQualities = { names: ['720p60', '480p'], auto: true, current: '480p' };
const PINNED = { ...AUTO, auto: false };

it.each<[string, number, PlayerQualities, boolean[]]>([
  ['never shows for a quick player', 100, PINNED, [false, false, false]],
  ['shows until a slow player confirms', 1000, PINNED, [true, false, false]],
  ['ends by itself when the player never confirms', 1000, { ...AUTO }, [true, true, false]],
])('qualityPending %s', (_what, reportAfterMs, report, expected) => {
  const store = createTheatreStore();
  store.getState().setQualities(AUTO);
  watchQualityChange(store, '480p');
  const steps = [
    () => vi.advanceTimersByTime(reportAfterMs),
    () => store.getState().setQualities(report),
    () => vi.advanceTimersByTime(5000),
  ];
  const seen = steps.map((step) => {
    step();
    return store.getState().qualityPending;
  });
  expect(seen).toEqual(expected);
});
