import { expect, it } from 'vitest';
import { flagsOf } from './check-flags';

it.each([
  ["export const SORT_FLAG =\n  'live-sort';", ['live-sort']],
  ["const EXPERIMENT = 'arms';", ['arms']],
  ["useMaybeFlagBoolean('inline', false)", ['inline']],
  ["flags?.getJSON<Partial<Dates>>('dates', {})", ['dates']],
  ["flags.getString(name, 'control')", []],
])('flagsOf(%j) is %j', (code, flags) => {
  expect(flagsOf(code)).toEqual(flags);
});
