import { expect, it } from 'vitest';
import { RTJRequirementState } from '../model';
import { rtjDisabledReason } from './disabled-reason';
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
  ['NeedsFollowOrSub', 30, 'You have to be a follower or subscriber to request'],
  ['NeedsFollowTimeout', 30, 'New followers can request after 30 minutes'],
  ['NeedsFollowTimeout', 45, 'You have to be a follower or subscriber to request'],
] as const)('rtjDisabledReason: %s of %i minutes', (state, minutes, text) => {
  expect(rtjDisabledReason(RTJRequirementState[state], minutes, 0)?.defaultMessage).toBe(text);
});

it.each([
  [true, undefined, true],
  [true, 'CLOSED', true],
  [true, 'CLOSED_FOR_REQUESTS', false],
  [false, undefined, false],
])('stepSheetDismiss: seen live %s, status %s', (seenLive, status, dismiss) => {
  expect(stepSheetDismiss({ seenLive }, true, status).dismiss).toBe(dismiss);
});
