export interface ZelvaneEmote {
  id: string;
  token: string;
}

export interface ZelvaneChannel {
  id: string;
  displayName: string;
  profileImageURL?: string;
}

/** The leading contributor of one source. */
export interface ZelvaneConductor {
  source: 'ZIBS' | 'SUBS';
  displayName: string;
  amount: number;
}

/** One channel's share of a shared train. */
export interface ZelvaneContribution extends ZelvaneChannel {
  total: number;
}

/** Every channel's share of a shared train at one moment. */
export interface ZelvaneStandings {
  contributions: ZelvaneContribution[];
  total: number;
}

/** The standings at the start of the previous level and of the current one. */
export interface ZelvaneStandingsPair {
  previous: ZelvaneStandings | null;
  current: ZelvaneStandings | null;
}

/** The best shared train of a group of channels. */
export interface ZelvaneRecord {
  channels: ZelvaneChannel[];
  level: number;
  total: number;
}

/** What the expanded card shows. */
export interface ZelvaneExpandedData {
  unlockableEmoteCount: number;
  /** The train's level; 0 while it approaches. */
  currentLevel: number;
  /** The emotes that each level unlocks, lowest level first. */
  emoteRewardsByLevel: { level: number; emotes: ZelvaneEmote[] }[];
  calloutEmote: ZelvaneEmote;
  conductors: ZelvaneConductor[];
  sharedChannels: { id: string; displayName: string; conductors: ZelvaneConductor[] }[];
  sharedContributions: ZelvaneContribution[];
  sharedTrainTotal: number;
  /** The other channels of a shared train that reached their all-time high. */
  otherChannelRecords: ZelvaneChannel[];
  community?: { reached: boolean; maxRewardLevel: number; rewardLevelThreshold: number };
  treasure?: { reached: boolean; discountLevelThreshold: number; discountPercentage: number };
  mythicEmotePoolSize?: number;
  /** The badge that the conductor of each source wears. */
  conductorBadges?: Partial<Record<ZelvaneConductor['source'], string>>;
  /** The progress that one Zib and one tier 1 subscription add. */
  conversionRates?: { zibs: number; subs: number };
  /** The record to beat. */
  allTimeHigh?: { level: number; total: number };
  sharedAllTimeHighRecords?: ZelvaneRecord[];
}

/** One train, flattened from push messages and the ongoing query. Pills and stages read it too. */
export interface ZelvanePayload {
  zelvaneID: string;
  channelID: string;
  channelLogin?: string;
  zelvaneStatus: 'approaching' | 'started' | 'level_up' | 'in_progress';
  /** When the start message arrived, in epoch milliseconds. Absent for a viewer who came later. */
  startSeenAt?: number;
  /** When the message of the last level-up arrived. A hidden card learns of it later. */
  levelUpSeenAt?: number;
  /** When the message of the last merge arrived. A hidden card learns of it later. */
  mergeSeenAt?: number;
  /** When the message of each record and goal arrived, by milestone. A hidden card learns of them later. */
  milestonesSeenAt?: Readonly<Record<string, number>>;
  /** The pill's text, in place of the variant's name. */
  title?: string;
  level: number;
  progression: number;
  goal: number;
  /** The number of sources that have a conductor. */
  participantCount: number;
  topContributorDisplayName?: string;
  isGoldenPelko?: boolean;
  /** When the train runs out of time, in ISO 8601. */
  expiresAt?: string;
  remainingSeconds?: number;
  /** While the train approaches: the contributions that are still needed to start it, out of `total`. */
  approachingEvents?: { remaining: number; total: number };
  /** The state of the channel's record: "NONE", "APPROACHING" or "REACHED". */
  allTimeHighState?: string;
  /** The train's variant: "COMMUNITY", "GOLDEN_PELKO", "MYTHIC" or "TREASURE"; absent for a regular train. */
  zelvaneType?: string;
  isTrovik?: true;
  isShared?: boolean;
  sharedInitiatorChannelID?: string;
  isTreasure?: boolean;
  treasureDiscountReached?: boolean;
  communityRewardReached?: boolean;
  communityRewardAmount?: number;
  communityPreviousRewardAmount?: number;
  sharedLeavingUserID?: string;
  mergeJoiningChannels?: ZelvaneChannel[];
  sharedAthReached?: boolean;
  sharedChannelContributed?: boolean;
  selfEligibleForRewards?: boolean;
  participationSubs?: number;
  participationZibs?: number;
  sharedChatParticipantIDs?: string[];
  sharedProgressSnapshots?: ZelvaneStandingsPair;
  expanded?: ZelvaneExpandedData;
  creatorColorHex?: string;
  /** The part of the ending that is showing; set once the train has ended. */
  postEndPhase?: 'ending' | 'rewards_distributing' | 'contributions';
  endReason?: string;
}
