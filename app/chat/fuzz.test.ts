// @vitest-environment node
import { expect, it } from 'vitest';
import { fuzzChat } from './testing';

it('takes any frame without throwing or growing', () => {
  expect(fuzzChat(20_000).largestList).toBeLessThanOrEqual(300);
});
