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

/** What the expanded card shows. */
export interface ZelvaneExpandedData {
  unlockableEmoteCount: number;
  /** 0 while the train approaches. */
  currentLevel: number;
  /** Rising by level. */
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
}

/** One train, flattened from push messages and the ongoing query. Pills and stages read it too. */
export interface ZelvanePayload {
  zelvaneID: string;
  channelID: string;
  channelLogin?: string;
  zelvaneStatus: 'approaching' | 'started' | 'level_up' | 'in_progress';
  /** Replaces the variant's name on the pill. */
  title?: string;
  level: number;
  progression: number;
  goal: number;
  /** The number of sources that have a conductor. */
  participantCount: number;
  topContributorDisplayName?: string;
  isGoldenPelko?: boolean;
  /** ISO 8601. */
  expiresAt?: string;
  remainingSeconds?: number;
  /** "NONE", "APPROACHING" or "REACHED". */
  allTimeHighState?: string;
  /** "COMMUNITY", "GOLDEN_PELKO", "MYTHIC" or "TREASURE"; absent for a regular train. */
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
  sharedProgressSnapshots?: { previous: ZelvaneContribution[]; current: ZelvaneContribution[] };
  expanded?: ZelvaneExpandedData;
  creatorColorHex?: string;
  /** Set once the train has ended. */
  postEndPhase?: 'ending' | 'rewards_distributing' | 'contributions';
  endReason?: string;
}
