import { useQuery } from '@apollo/client/react';
import { useReducer } from 'react';
import { clock, toPhoneTime, useDeadline, type ViewerId } from '#app/platform';
import { RTJ_VIEWER_REQUIREMENTS_QUERY } from './operations';
import {
  MinFollowLength,
  type RequirementRules,
  RTJRequirementState,
  resolveRTJRequirementState,
} from './requirements';

const MINUTE_MS = 60_000;

/** Whether a follow is old enough. Re-renders when it becomes so, unless that is more than a day away. */
function useFollowQualifies(followedAt: string | null | undefined, minutes: number): boolean {
  const [, rerender] = useReducer((count: number) => count + 1, 0);
  const qualifiesAtMs = toPhoneTime(Date.parse(followedAt ?? '')) + minutes * MINUTE_MS;
  const remainingMs = qualifiesAtMs - clock().now();
  const isNear = remainingMs > 0 && remainingMs <= MinFollowLength.OneDay * MINUTE_MS;
  useDeadline(isNear ? qualifiesAtMs : null, rerender);
  // Without a minimum, a phone whose clock is behind would see a new follow in the future.
  return minutes === 0 || remainingMs <= 0;
}

interface Options extends RequirementRules {
  channelID: string;
  currentUserID: ViewerId;
  enabled?: boolean;
}

/** The viewer's standing against a queue's rules; null while unknown. A failed query leaves the check to the service. */
export function useRTJViewerRequirements({
  channelID,
  currentUserID,
  enabled = true,
  ...rules
}: Options): RTJRequirementState | null {
  const skip = !enabled || !channelID || !currentUserID;
  const { data, error } = useQuery(RTJ_VIEWER_REQUIREMENTS_QUERY, {
    variables: { channelID },
    fetchPolicy: 'cache-and-network',
    skip,
  });
  const self = skip ? undefined : data?.user?.self;
  const followedAt = self?.follower?.followedAt;
  const userFollowDurationQualifies = useFollowQualifies(followedAt, rules.minFollowLength);
  if (skip) return null;
  if (!data) return error ? RTJRequirementState.CanRequest : null;
  return resolveRTJRequirementState({
    ...rules,
    userIsFollower: Boolean(followedAt),
    userFollowDurationQualifies,
    userIsSubscriber: Boolean(self?.subscriptionBenefit),
    userSubscriberTime: self?.subscriptionTenure?.months ?? 0,
    subLimitEnabled: true,
    followLimitEnabled: true,
  });
}
