import { expect, it } from 'vitest';
import { stepSheetDismiss } from './dismissal';
import { type RtjJoinPolicy, stepsOf } from './steps';

const OPEN_TO_ALL: RtjJoinPolicy = {
  channelLogin: 'orla',
  isFollowersEnabled: false,
  isSubsEnabled: false,
  isAudioOnlyEnabled: false,
  minFollowingLength: 0,
  minSubscriptionLength: 0,
};

it.each<[Partial<RtjJoinPolicy>, string[]]>([
  [{}, []],
  [{ isSubsEnabled: true }, ['subscribe']],
  [{ isSubsEnabled: true, minSubscriptionLength: 6 }, ['sub-length']],
  [{ isSubsEnabled: true, isFollowersEnabled: true, minFollowingLength: 30 }, ['follow-or-sub']],
  [{ isFollowersEnabled: true, minFollowingLength: 30 }, ['follow-length']],
  [{ isFollowersEnabled: true, minFollowingLength: 45 }, ['follow']],
])('stepsOf: %j adds %j', (policy, added) => {
  const keys = stepsOf({ ...OPEN_TO_ALL, ...policy }).map(([key]) => key);
  expect(keys).toEqual(['verify', ...added, 'request', 'mic-camera', 'leave-warning']);
});

it.each([
  [true, undefined, true],
  [true, 'CLOSED', true],
  [true, 'CLOSED_FOR_REQUESTS', false],
  [false, undefined, false],
])('stepSheetDismiss: seen live %s, status %s', (seenLive, status, dismiss) => {
  expect(stepSheetDismiss({ seenLive }, true, status).dismiss).toBe(dismiss);
});
