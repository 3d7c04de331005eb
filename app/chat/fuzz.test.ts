// @vitest-environment node
import { expect, it } from 'vitest';
import { fuzzChat } from './testing';

// The run itself is a check too: an exception out of `fuzzChat` fails the test.
it('createChatStore survives malformed frames, and keeps its lists short', () => {
  expect(fuzzChat(20_000).largestList).toBeLessThanOrEqual(300);
});
