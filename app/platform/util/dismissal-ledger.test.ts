// @vitest-environment node
import { expect, it } from 'vitest';
import { EMPTY_LEDGER, isRefused, refusedKeys, withoutRefusal, withRefusal } from './dismissal-ledger';

it('withRefusal refuses a key at one stage and not at the next', () => {
  const ledger = withRefusal(withRefusal(EMPTY_LEDGER, 'prediction', 'active'), 'card');
  expect(isRefused(ledger, 'prediction', 'active')).toBe(true);
  expect(isRefused(ledger, 'prediction', 'result')).toBe(false);
  expect(isRefused(ledger, 'card')).toBe(true);
  expect(refusedKeys(withRefusal(ledger, 'prediction', 'result'))).toEqual(['prediction', 'card']);
  expect(refusedKeys(withoutRefusal(ledger, 'prediction'))).toEqual(['card']);
  expect(isRefused(ledger, 'prediction', 'active')).toBe(true);
  expect(refusedKeys(EMPTY_LEDGER)).toEqual([]);
});
