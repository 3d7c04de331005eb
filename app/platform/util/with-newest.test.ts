import { expect, it } from 'vitest';
import { withNewest } from './with-newest';

it.each([
  ['c', ['b', 'c']],
  ['a', ['b', 'a']],
  ['b', ['a', 'b']],
])('withNewest puts "%s" last, and drops what is too many: %j', (key, keys) => {
  expect(Object.keys(withNewest({ a: 1, b: 1 }, key, 2, 2))).toEqual(keys);
});
