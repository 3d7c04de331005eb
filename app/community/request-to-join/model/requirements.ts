export const RTJRequirementState = {
  CanRequest: 'can_request',
  NeedsFollow: 'needs_follow',
  NeedsFollowTimeout: 'needs_follow_timeout',
  NeedsSub: 'needs_sub',
  NeedsFollowAndSub: 'needs_follow_and_sub',
  NeedsFollowOrSub: 'needs_follow_or_sub',
  NeedsFollowTimeoutOrSub: 'needs_follow_timeout_or_sub',
  NoRequests: 'no_requests',
  Requested: 'requested',
  Invited: 'invited',
  NeedsSubTenure: 'needs_sub_tenure',
  HasSubTenure: 'has_sub_tenure',
  HasFollowTenure: 'has_follow_tenure',
  NeedsFollowTenure: 'needs_follow_tenure',
} as const;
export type RTJRequirementState = (typeof RTJRequirementState)[keyof typeof RTJRequirementState];

const State = RTJRequirementState;

/** Required follow lengths, in minutes. */
export const MinFollowLength = { OneHour: 60, OneDay: 1440 } as const;

export interface RequirementRules {
  /** The kinds of viewer that the queue accepts; null if it accepts everyone. */
  acceptedViewerTypes: readonly string[] | null;
  /** The months for which a viewer must have subscribed. */
  minSubLength: number;
  /** The minutes for which a viewer must have followed. */
  minFollowLength: number;
  isCalloutView?: boolean;
}

export interface RequirementInput extends RequirementRules {
  userIsFollower: boolean;
  userFollowDurationQualifies: boolean;
  userIsSubscriber: boolean;
  /** The months for which the viewer has subscribed. */
  userSubscriberTime: number;
  subLimitEnabled: boolean;
  followLimitEnabled: boolean;
}

export function acceptedViewerTypesFromQueue(
  isFollowersEnabled: boolean,
  isSubsEnabled: boolean,
): string[] | null {
  const types = [...(isFollowersEnabled ? ['follower'] : []), ...(isSubsEnabled ? ['subscriber'] : [])];
  return types.length > 0 ? types : null;
}

export const isEligibleToRequest = (state: RTJRequirementState): boolean =>
  state === State.CanRequest || state === State.HasSubTenure || state === State.HasFollowTenure;

/** Whether a viewer may request, and if not, what they lack. */
export function resolveRTJRequirementState(input: RequirementInput): RTJRequirementState {
  const { acceptedViewerTypes: accepted, userIsFollower, followLimitEnabled } = input;
  if (!accepted) return State.CanRequest;
  const acceptsFollowers = accepted.includes('follower');
  const acceptsSubs = accepted.includes('subscriber');
  const tenureApplies = input.subLimitEnabled && input.minSubLength > 0;
  const hasTenure = !tenureApplies || input.userSubscriberTime >= input.minSubLength;
  const followsTooBriefly = userIsFollower && !input.userFollowDurationQualifies;

  const qualifiesAsFollower = acceptsFollowers && userIsFollower && !followsTooBriefly;
  if (qualifiesAsFollower || (acceptsSubs && input.userIsSubscriber && hasTenure)) {
    if (accepted.length > 1) return State.CanRequest;
    if (acceptsSubs) return tenureApplies ? State.HasSubTenure : State.CanRequest;
    return followLimitEnabled ? State.HasFollowTenure : State.CanRequest;
  }

  if (acceptsFollowers && acceptsSubs) {
    if (!followsTooBriefly) return State.NeedsFollowOrSub;
    return input.isCalloutView ? State.NeedsFollowTimeoutOrSub : State.NeedsFollowTimeout;
  }
  if (acceptsSubs) return tenureApplies ? State.NeedsSubTenure : State.NeedsSub;
  if (!acceptsFollowers) return State.NoRequests;
  if (!followLimitEnabled) return followsTooBriefly ? State.NeedsFollowTimeout : State.NeedsFollow;
  const mustWait = userIsFollower || input.minFollowLength > MinFollowLength.OneHour;
  return mustWait ? State.NeedsFollowTenure : State.NeedsFollow;
}
