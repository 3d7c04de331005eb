import type { MessageDescriptor } from 'react-intl';
import { defineMessages } from '#app/components';
import { RTJRequirementState } from '../model';
import { followLengthText, subLengthText } from './required-length';

const messages = defineMessages({
  follow10Minutes: {
    id: 'CallInRefusal.follow10Minutes',
    defaultMessage: 'You can request after following for 10 minutes',
  },
  follow30Minutes: {
    id: 'CallInRefusal.follow30Minutes',
    defaultMessage: 'New followers can request after 30 minutes',
  },
  follow1Hour: {
    id: 'CallInRefusal.follow1Hour',
    defaultMessage: 'You can request after following for 1 hour',
  },
  follow1Day: { id: 'CallInRefusal.follow1Day', defaultMessage: 'You can request after following for 1 day' },
  follow1Week: {
    id: 'CallInRefusal.follow1Week',
    defaultMessage: 'You can request after following for 1 week',
  },
  follow1Month: {
    id: 'CallInRefusal.follow1Month',
    defaultMessage: 'You can request after following for 1 month',
  },
  follow3Months: {
    id: 'CallInRefusal.follow3Months',
    defaultMessage: 'You can request after following for 3 months',
  },
  sub3Months: {
    id: 'CallInRefusal.sub3Months',
    defaultMessage: 'Requests are only open to 3+ month subscribers',
  },
  sub6Months: {
    id: 'CallInRefusal.sub6Months',
    defaultMessage: 'Requests are only open to 6+ month subscribers',
  },
  sub9Months: {
    id: 'CallInRefusal.sub9Months',
    defaultMessage: 'Requests are only open to 9+ month subscribers',
  },
  sub1Year: { id: 'CallInRefusal.sub1Year', defaultMessage: 'Requests are only open to 1+ year subscribers' },
  sub2Years: {
    id: 'CallInRefusal.sub2Years',
    defaultMessage: 'Requests are only open to 2+ year subscribers',
  },
  sub3Years: {
    id: 'CallInRefusal.sub3Years',
    defaultMessage: 'Requests are only open to 3+ year subscribers',
  },
  follow: { id: 'CallInRefusal.follow', defaultMessage: 'You have to be a follower to request' },
  sub: { id: 'CallInRefusal.sub', defaultMessage: 'You have to be a subscriber to request' },
  followOrSub: {
    id: 'CallInRefusal.followOrSub',
    defaultMessage: 'You have to be a follower or subscriber to request',
  },
});

/** What the viewer lacks to request; null if nothing. */
export function rtjDisabledReason(
  state: RTJRequirementState | null,
  minFollowLength: number,
  minSubLength: number,
): MessageDescriptor | null {
  switch (state) {
    case RTJRequirementState.NeedsFollow:
    case RTJRequirementState.NeedsFollowTenure:
      return followLengthText(messages, minFollowLength) ?? messages.follow;
    case RTJRequirementState.NeedsSub:
    case RTJRequirementState.NeedsSubTenure:
      return subLengthText(messages, minSubLength) ?? messages.sub;
    // They follow, but not for long enough.
    case RTJRequirementState.NeedsFollowTimeout:
    case RTJRequirementState.NeedsFollowTimeoutOrSub:
      return followLengthText(messages, minFollowLength) ?? messages.followOrSub;
    case RTJRequirementState.NeedsFollowOrSub:
    case RTJRequirementState.NeedsFollowAndSub:
      return messages.followOrSub;
    default:
      return null;
  }
}
