/*
 * Checks that iOS gets flag keys of its own while web shares the Android ones, and that the memory
 * key is the autoplay key plus a suffix.
 */
import { expect, it } from 'vitest';
import { feedAutoplayMaxMemoryFlagKey, feedDisableAutoplayFlagKey } from './autoplay';

it.each([
  ['ios', 'ios-discovery-feed-autoplay'],
  ['android', 'android-discovery-feed-autoplay'],
  ['web', 'android-discovery-feed-autoplay'],
])('feedDisableAutoplayFlagKey and feedAutoplayMaxMemoryFlagKey on %s', (platform, flag) => {
  expect(feedDisableAutoplayFlagKey(platform)).toBe(flag);
  expect(feedAutoplayMaxMemoryFlagKey(platform)).toBe(`${flag}-max-memory-gb`);
});
