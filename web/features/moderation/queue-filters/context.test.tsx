/*
 * Tests that the queue filters survive whatever is in local storage: partial records, unknown
 * keys, broken JSON and values of the wrong type. Each test stores a text first and then mounts
 * the provider.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import { defaultVodeDerQueueFilters, useVodeDerQueueFilters, VodeDerQueueFiltersProvider } from '.';

const ALL = defaultVodeDerQueueFilters();

function mountWith(text: string) {
  // Must come before the render, since the provider reads the stored filters as it mounts.
  localStorage.setItem('pagePreferences', text);
  return renderHook(useVodeDerQueueFilters, { wrapper: VodeDerQueueFiltersProvider }).result;
}

it('VodeDerQueueFiltersProvider normalises the stored filters and keeps other preferences', () => {
  const stored = { other: 1, vodederQueueFilters: { VodeDerCaughtMessageReason: false, Foo: true } };
  const result = mountWith(JSON.stringify(stored));
  expect(JSON.parse(localStorage.getItem('pagePreferences') ?? '')).toEqual({
    other: 1,
    vodederQueueFilters: { ...ALL, VodeDerCaughtMessageReason: false },
  });
  expect(result.current).toMatchObject({ allOptionsEnabled: false, someOptionsEnabled: true });

  act(() => {
    // These updates share one `act`, so each must build on the one before; otherwise only the last
    // reason would end up off.
    for (const reason of Object.keys(ALL)) result.current.updateFilters({ [reason]: false });
  });
  expect(result.current.someOptionsEnabled).toBe(false);
});

it.each([
  '{',
  'null',
  '7',
  '{"vodederQueueFilters":"x"}',
  '{"vodederQueueFilters":{"LinkCaughtMessageReason":0}}',
])('VodeDerQueueFiltersProvider reads %s as the default', (text) =>
  expect(mountWith(text).current.filters).toEqual(ALL),
);
