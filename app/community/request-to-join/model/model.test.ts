import { expect, it } from 'vitest';
import { peekRtjInQueue, reconcileRtjInQueue, setRtjInQueue } from './in-queue';
import { stagemateJoinURL } from './join';
import { classifyAddResult } from './operations';
import { collabGroupHasInvitedViewer } from './queue';
import { type RequirementInput, resolveRTJRequirementState } from './requirements';

const STRANGER: RequirementInput = {
  acceptedViewerTypes: null,
  userIsFollower: false,
  userFollowDurationQualifies: false,
  userIsSubscriber: false,
  userSubscriberTime: 0,
  minSubLength: 0,
  minFollowLength: 30,
  subLimitEnabled: true,
  followLimitEnabled: true,
};
const BOTH = ['follower', 'subscriber'];

it.each<[string[] | null, Partial<RequirementInput>, string]>([
  [null, {}, 'can_request'],
  [[], {}, 'no_requests'],
  [['subscriber'], {}, 'needs_sub'],
  [['subscriber'], { minSubLength: 6, userIsSubscriber: true, userSubscriberTime: 6 }, 'has_sub_tenure'],
  [['subscriber'], { minSubLength: 6, userIsSubscriber: true, userSubscriberTime: 2 }, 'needs_sub_tenure'],
  [['follower'], {}, 'needs_follow'],
  [['follower'], { minFollowLength: 1440 }, 'needs_follow_tenure'],
  [['follower'], { userIsFollower: true }, 'needs_follow_tenure'],
  [['follower'], { userIsFollower: true, followLimitEnabled: false }, 'needs_follow_timeout'],
  [['follower'], { userIsFollower: true, userFollowDurationQualifies: true }, 'has_follow_tenure'],
  [BOTH, {}, 'needs_follow_or_sub'],
  [BOTH, { userIsFollower: true }, 'needs_follow_timeout'],
  [BOTH, { userIsFollower: true, isCalloutView: true }, 'needs_follow_timeout_or_sub'],
  [BOTH, { userIsSubscriber: true }, 'can_request'],
])('resolveRTJRequirementState: %j with %j is %s', (acceptedViewerTypes, input, state) => {
  expect(resolveRTJRequirementState({ ...STRANGER, acceptedViewerTypes, ...input })).toBe(state);
});

it.each([
  ['USER_ALREADY_IN_QUEUE', false, 'joined'],
  ['PHONE_NUMBER_NOT_VERIFIED', false, 'needsPhoneVerify'],
  ['PHONE_NUMBER_NOT_VERIFIED', true, 'blocked'],
  ['QUEUE_FULL', false, 'blocked'],
])('classifyAddResult: %s, just verified %s', (code, hasJustVerified, result) => {
  expect(classifyAddResult(code, hasJustVerified)).toBe(result);
});

it('reconcileRtjInQueue keeps a local change until the service reports a new value', () => {
  reconcileRtjInQueue('q', false);
  setRtjInQueue('q', true);
  reconcileRtjInQueue('q', false);
  expect(peekRtjInQueue('q', false)).toBe(true);
  reconcileRtjInQueue('q', true);
  reconcileRtjInQueue('q', false);
  expect(peekRtjInQueue('q', true)).toBe(false);
});

it.each([
  ['INVITED', 'ACTIVE', true],
  ['REMOVED', 'INVITED', false],
])('collabGroupHasInvitedViewer: the viewer is %s and another one %s', (own, other, isInvited) => {
  const group = [
    { status: other, user: { id: 'other' } },
    { status: own, user: { id: 'viewer' } },
  ];
  expect(collabGroupHasInvitedViewer(group, 'viewer')).toBe(isInvited);
});

it('stagemateJoinURL encodes the login', () => {
  expect(new URL(stagemateJoinURL('../a?b')).pathname).toBe('/popout/..%2Fa%3Fb/stagemate');
});
