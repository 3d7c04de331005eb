/*
 * Defines the value that channel points consumers read and its starting state. The provider
 * replaces `NO_CHANNEL_POINTS` with a full value once the query answers, so before that every list
 * is empty and every amount is zero. Consumers have to check `isLoaded` to tell a real zero from a
 * missing answer.
 */
import { createNamedContext } from '#web/platform';
import type {
  CommunityPointsAutomaticReward,
  CommunityPointsCommunityGoal,
  CommunityPointsCustomReward,
  Earning,
  EmoteModifier,
  EmoteVariant,
  Multiplier,
  PointsImage,
  RewardMap,
  UserRedemption,
} from './query';

export interface ChannelPointsContextValue {
  activeMultipliers: readonly Multiplier[];
  automaticRewards: readonly CommunityPointsAutomaticReward[];
  balance: number;
  /**
   * This and the next three fields are null until the channel is loaded.
   */
  channelID: string | null;
  channelLogin: string | null;
  profileImageURL: string | null;
  displayName: string | null;
  communityGoals: readonly CommunityPointsCommunityGoal[];
  customRewards: readonly CommunityPointsCustomReward[];
  /** Emote modifiers by id. */
  emoteModifiers: ReadonlyMap<string, EmoteModifier>;
  emoteVariants: readonly EmoteVariant[];
  isChannelPointsEnabled: boolean;
  isChannelPointsFeatureFlagOn: boolean;
  isCurrentUserModerator: boolean;
  /**
   * False both while the query is pending and after it fails; `hasLoadFailed` separates the two
   * cases.
   */
  isLoaded: boolean;
  /** Whether the query failed with no earlier response to show. */
  hasLoadFailed: boolean;
  pointIcon: PointsImage | null;
  pointName: string | null;
  raidPointAmount: number;
  /**
   * Holds automatic rewards, custom rewards and goals together, keyed by id. Look ids up as own
   * keys, as `summarizeReward` does.
   */
  rewardMap: RewardMap;
  earning: Earning | null;
  userRedemptions: readonly UserRedemption[];
  /** The emote modifications that are new or different since the channel was loaded. */
  changedModificationIDs: ReadonlySet<string>;
  /** The rewards that are new or different since the channel was loaded. */
  changedRewardIDs: ReadonlySet<string>;
}

/**
 * Also the base of the provider's value while there is no answer, with only `hasLoadFailed` set on
 * top. It is one shared object, so it must not be mutated.
 */
export const NO_CHANNEL_POINTS: ChannelPointsContextValue = {
  activeMultipliers: [],
  automaticRewards: [],
  balance: 0,
  channelID: null,
  channelLogin: null,
  profileImageURL: null,
  displayName: null,
  communityGoals: [],
  customRewards: [],
  emoteModifiers: new Map(),
  emoteVariants: [],
  isChannelPointsEnabled: false,
  isChannelPointsFeatureFlagOn: false,
  isCurrentUserModerator: false,
  isLoaded: false,
  hasLoadFailed: false,
  pointIcon: null,
  pointName: null,
  raidPointAmount: 0,
  rewardMap: {},
  earning: null,
  userRedemptions: [],
  changedModificationIDs: new Set(),
  changedRewardIDs: new Set(),
};

export const ChannelPointsContext = createNamedContext('ChannelPointsContext', NO_CHANNEL_POINTS);
