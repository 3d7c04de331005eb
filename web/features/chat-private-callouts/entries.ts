/*
 * Defines what the callout queue holds: entries that pair a key with an event. The queue matches
 * by key when it upserts, and by event type when it clears, puts an entry first or pushes
 * uniquely. A small factory builds a complete entry for one of the types.
 */
import { getUniqueID } from '#app/platform';
import type { ValueOf } from '#web/core-ui/theme';

export const PrivateCalloutEventType = {
  AppointedModerator: 'appointed-moderator',
  ZibsBadgeTier: 'zibs-badge-tier',
  CommunityMoment: 'community-moment',
  ClipLiveNudge: 'clip-live-nudge',
  ShareResub: 'share-resub',
  MultimonthUpsell: 'multimonth-upsell',
  ThankSubGifter: 'thank-sub-gifter',
  CommunityPointsRewards: 'community-points-rewards',
  ZelvaneRewards: 'zelvane-rewards',
  ReplyByKeyboard: 'reply-by-keyboard',
  Drop: 'drop',
  DropEarned: 'drop-earned',
  EarnedSubBadge: 'earned-sub-badge',
  TurnOffAnimatedEmotes: 'turn-off-animated-emotes',
  CreatorAnniversaries: 'creator-anniversaries',
  RequestToJoinAccepted: 'request-to-join-accepted',
  FavoritedGuestCollab: 'favorited-guest-collab',
  PKPromo: 'pk-promo',
  PromtidePromoZibs: 'promtide-promo-zibs',
  WalletDrop: 'wallet-drop',
  SocialSharingBadge: 'social-sharing-badge',
  WatchStreakSuspended: 'watch-streak-suspended',
  RewardZibsGranted: 'reward-zibs-granted',
  Modiversary: 'modiversary',
  ModToolsAvailable: 'mod-tools-available',
  WeeklyRewardsProgress: 'weekly-rewards-progress',
  WeeklyRewardsFTUE: 'weekly-rewards-ftue',
  MidStreamSummary: 'mid-stream-summary',
  CustomPowerUpsFTUE: 'custom-power-ups-ftue',
  CustomPowerUpsNudge: 'custom-power-ups-nudge',
  TopSupporterBadge: 'top-supporter-badge',
  CategoryCheermoteAwareness: 'category-cheermote-awareness',
  EmoteLevelingChest: 'emote-leveling-chest',
  EmoteLevelingCollection: 'emote-leveling-collection',
} as const;
/**
 * Shares its name with the object above, so one import serves as both value and type. Without `as
 * const` the values would widen to `string`, and a misspelled type would compile.
 */
export type PrivateCalloutEventType = ValueOf<typeof PrivateCalloutEventType>;

export interface PrivateCalloutEvent {
  type: PrivateCalloutEventType;
  channelID?: string;
  /** Whether the card takes the input focus when it shows. */
  takesFocus?: boolean;
}

export interface PrivateCalloutEntry {
  /**
   * A plain push doesn't check for duplicates; an upsert replaces the first queued entry with this
   * key.
   */
  key: string;
  event: PrivateCalloutEvent;
}

/**
 * Every call makes a new key, so upserting two results queues two cards. To replace a card, reuse
 * its key.
 */
export const emoteLevelingCollectionCallout = (channelID: string): PrivateCalloutEntry => ({
  key: getUniqueID(),
  event: { type: PrivateCalloutEventType.EmoteLevelingCollection, channelID, takesFocus: true },
});
