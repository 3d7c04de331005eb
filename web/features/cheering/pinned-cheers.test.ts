import { expect, it, vi } from 'vitest';
import {
  formatPinnedCheerRemaining,
  pinnedCheerColorClasses,
  pinnedCheerLevelFromName,
  pinnedCheerRemainingPercent,
  withoutPinnedCheer,
} from '.';

it.each([
  [-5000, '0:00'],
  [999, '0:00'],
  [245_000, '4:05'],
  [3_723_000, '1:02:03'],
])('formatPinnedCheerRemaining(%i) is %s', (ms, text) => {
  expect(formatPinnedCheerRemaining(ms)).toBe(text);
});

it.each([
  [60_000, 25],
  [30_000, -50],
  [0, 0],
  [null, 0],
])('pinnedCheerRemainingPercent after 45 s of a pin that ends at %s is %i', (end, percent) => {
  vi.useFakeTimers({ now: 45_000 });
  const endsAt = end === null ? null : new Date(end).toISOString();
  expect(pinnedCheerRemainingPercent({ id: 'a', startsAt: new Date(0).toISOString(), endsAt })).toBe(percent);
});

it.each([
  ['THREE', 'three'],
  ['three', 'one'],
])('pinnedCheerColorClasses: the level named %s has the colours of level %s', (name, level) => {
  expect(pinnedCheerColorClasses(pinnedCheerLevelFromName(name))[1]).toBe(
    `pinned-cheer-colors-level-${level}`,
  );
});

it('withoutPinnedCheer removes only the first match', () => {
  const pins = [{ id: 'a' }, { id: 'b' }, { id: 'a' }];
  expect(withoutPinnedCheer(pins, 'a')).toEqual([{ id: 'b' }, { id: 'a' }]);
  expect(withoutPinnedCheer(pins, 'z')).toEqual(pins);
});
