/** The brand of a channel's own badge campaign. */
export const CREATOR_LED_BADGE_CAMPAIGN_BRAND = 'CREATOR_LED_BADGE_CAMPAIGN';

/** Each query selects other fields, and the service may answer any of them with null. */
export type Optional<Fields> = { readonly [Name in keyof Fields]?: Fields[Name] | null };
export type Entity<Fields = unknown> = { readonly id: string } & Optional<Fields>;

export type DropCategory = Entity<{ displayName: string }>;

export type ClaimState = 'claimed' | 'earned' | 'in-progress' | 'locked';

interface RewardArt {
  name: string;
  thumbnailURL: string;
  /** The chat badge that the reward grants. */
  dropDetail: Optional<{ badge: Entity<{ setID: string }> }>;
}

export type DropReward = Entity<
  RewardArt & {
    /** "DIRECT_ENTITLEMENT" (claimed by hand, for a linked game account), "POOL" or "BADGE". */
    distributionType: string;
    pool: Entity<{ rewards: readonly Entity<RewardArt>[] }>;
    isAccountConnected: boolean;
    accountLinkURL: string;
  }
>;

type DropProgressCriteria = Optional<{
  /** "WATCH", "SUB", "NIMBO" or "EVENT_TRIGGERED". */
  requirementType: string;
  requirements: Optional<{ minutesWatched: number; subs: number; nimboSubs: number }>;
  isRepeatable: boolean;
  /** True if progress accrues before the viewer has unlocked the group. Absent means true. */
  isAutoProgressable: boolean;
  repeatableConfig: Optional<{
    repeatableTimes: number;
    resetIntervalSeconds: number;
    isLastChanceExtensionEnabled: boolean;
    shouldCompleteAllRepeatsToEarn: boolean;
  }>;
  /** The channels where the group can progress; empty for any channel. */
  channels: readonly Entity[];
  /** The categories in which the group can progress; empty for any category. */
  categories: readonly DropCategory[];
}>;

type DropProgress = Optional<{
  /** "IN_PROGRESS", "CLAIMABLE", "CLAIMED", "FULFILLED" or "EXPIRED". */
  status: string;
  currentMinutesWatched: number;
  currentSubs: number;
  currentNimboSubs: number;
  /** The repeats granted so far. */
  grantCount: number;
  currentWindow: Optional<{ expiresAt: string }>;
  nextEligibleAt: string;
  /** Identifies the reward in a claim request. */
  dropInstanceID: string;
}>;

export type DropRewardGroup = Entity<{
  name: string;
  progressCriteria: DropProgressCriteria;
  rewards: readonly DropReward[];
  /** The viewer's progress; absent until there is some. */
  self: DropProgress;
  track: string;
  lane: string;
  /** The campaign's top `maxWinners` gifters win `reward`. */
  leaderboardConfig: { readonly reward?: DropReward | null; readonly maxWinners: number };
}>;

export type DropsCampaign = Entity<{
  name: string;
  brandName: string;
  detailsURL: string;
  imageURL: string;
  hasViewerDismissedHighlight: boolean;
  isPermanentlyDismissible: boolean;
  game: Entity<{ name: string; displayName: string }>;
  status: string;
  rewardGroups: readonly DropRewardGroup[];
}> & { readonly startAt: string; readonly endAt: string };
