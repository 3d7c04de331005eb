import { expect, it } from 'vitest';
import { getDevFlagOverrides } from '#app/platform';
import { defaultStorageAdapter, setStorageValue, whenStorageHydrated } from '#app/storage';
import {
  EMPTY_DEV_FLAG_OVERRIDES as EMPTY,
  getEffectiveFlagOverrides,
  getFlagOverride,
  setFlagOverride,
  setFlagOverrideDisabled,
} from './flag-overrides';
import { devFlagOverrides } from './keys';
import { startDevFlagOverrideSync } from './sync';

it.each([
  ['not JSON', {}, []],
  ['[]', {}, []],
  ['null', {}, []],
  ['{"a": true, "b": {"x": 1}, "c": null}', { a: true, c: null }, []],
  ['{"version": 7, "overridesByKey": {"a": 1}, "disabledKeys": ["a", "constructor", 3]}', { a: 1 }, ['a']],
  ['{"overridesByKey": [1, 2], "disabledKeys": ["0"]}', {}, []],
])('devFlagOverrides reads %s', (text, overridesByKey, disabledKeys) => {
  expect(devFlagOverrides.deserialize(text)).toEqual({ version: 2, overridesByKey, disabledKeys });
});

it.each(['constructor', '__proto__'])('setFlagOverride takes "%s" as a flag name like any other', (name) => {
  expect(getFlagOverride(EMPTY, name)).toBeUndefined();
  const stored = devFlagOverrides.deserialize(devFlagOverrides.serialize(setFlagOverride(EMPTY, name, null)));
  expect(Object.entries(getEffectiveFlagOverrides(stored))).toEqual([[name, null]]);
});

it('setFlagOverrideDisabled holds when the override gets a new value, and not after its removal', () => {
  const disabled = setFlagOverrideDisabled(setFlagOverride(EMPTY, 'a', 1), 'a', true);
  expect(setFlagOverrideDisabled(disabled, 'a', true)).toBe(disabled);
  expect(getEffectiveFlagOverrides(setFlagOverride(disabled, 'a', 2))).toEqual({});
  expect(setFlagOverride(disabled, 'a')).toEqual(EMPTY);
});

it('startDevFlagOverrideSync applies the stored overrides once loaded, and every later change', async () => {
  await defaultStorageAdapter().setItem(devFlagOverrides.name, '{"a": true}');
  startDevFlagOverrideSync();
  const record = await whenStorageHydrated(devFlagOverrides);
  expect(getDevFlagOverrides()).toEqual({ a: true });
  setStorageValue(devFlagOverrides, setFlagOverrideDisabled(record, 'a', true));
  expect(getDevFlagOverrides()).toEqual({});
});
