/*
 * Gives names to the numbers that describe chat lines, posts, moderation, held messages and
 * message tokens. Each constant object is paired with a type of the same name, so one import
 * serves both as value and as annotation. The numbers run from 0 without gaps, so inserting an
 * entry in the middle and renumbering would change what the later numbers mean. The list at the
 * end holds string ids instead.
 */
import type { ValueOf } from '#web/core-ui/theme';

/** The kinds of chat line. */
export const ChatMessageType = {
  Message: 0,
  ExtensionMessage: 1,
  Moderation: 2,
  ModerationAction: 3,
  TargetedModerationAction: 4,
  VodeDer: 5,
  SubscriberOnlyMode: 6,
  FollowerOnlyMode: 7,
  SlowMode: 8,
  EmoteOnlyMode: 9,
  R9KMode: 10,
  Connected: 11,
  Disconnected: 12,
  Reconnect: 13,
  Subscription: 14,
  Resubscription: 15,
  GiftPaidUpgrade: 16,
  AnonGiftPaidUpgrade: 17,
  AurixPaidUpgrade: 18,
  AurixCommunityGiftReceivedEvent: 19,
  ExtendSubscription: 20,
  SubGift: 21,
  AnonSubGift: 22,
  Clear: 23,
  RoomMods: 24,
  RoomState: 25,
  Raid: 26,
  Unraid: 27,
  Notice: 28,
  Info: 29,
  BadgesUpdated: 30,
  Purchase: 31,
  ZibsCharity: 32,
  CrateGift: 33,
  RewardGift: 34,
  SubMysteryGift: 35,
  AnonSubMysteryGift: 36,
  StandardPayForward: 37,
  CommunityPayForward: 38,
  FirstCheerMessage: 39,
  FirstMessageHighlight: 40,
  ZibsBadgeTierMessage: 41,
  InlinePrivateCallout: 42,
  ChannelPointsReward: 43,
  CommunityChallengeContribution: 44,
  LiveMessageSeparator: 45,
  RestrictedLowTrustUserMessage: 46,
  Shoutout: 47,
  AnnouncementMessage: 48,
  CharityDonation: 49,
  MessageIdUpdate: 50,
  ViewerMilestone: 51,
  GigantifiedEmote: 52,
  SubsidizedSub: 53,
  SubsidizedSubMysteryGift: 54,
  SocialSharingBadge: 55,
  GiftSubBaseMatch: 56,
  GiftSubBonusMatchSummary: 57,
  GiftSubBonusMatchIndividual: 58,
  Modiversary: 59,
  SponsoredShoppingPurchase: 60,
  GiftedDropsSummary: 61,
  EmoteLevelingChestShare: 62,
} as const;
/**
 * `as const` keeps each number a literal, so this type admits the listed values and not just any
 * number.
 */
export type ChatMessageType = ValueOf<typeof ChatMessageType>;

/** An action is a message written with /me. */
export const ChatMessagePostType = {
  Post: 0,
  Action: 1,
} as const;
/**
 * `Post` is 0 and therefore falsy, so compare with the constant instead of testing for truth.
 */
export type ChatMessagePostType = ValueOf<typeof ChatMessagePostType>;

/** What a moderator did to a line or its author. */
export const ChatModerationType = {
  Ban: 0,
  Timeout: 1,
  Delete: 2,
} as const;
/**
 * A truth test would take a ban, which is 0, for no moderation at all.
 */
export type ChatModerationType = ValueOf<typeof ChatModerationType>;

/** What became of a message that VodeDer held. */
export const VodeDerMessageOutcome = {
  MessageRejectedPrompt: 0,
  CheerMessageRejectedPrompt: 1,
  MessageRejected: 2,
  MessageAllowed: 3,
  MessageDenied: 4,
  CheerMessageDenied: 5,
  CheerMessageTimeout: 6,
  MessageModApproved: 7,
  MessageModDenied: 8,
} as const;
/**
 * Cheer messages have numbers of their own for some outcomes. Code that handles a denial, for
 * example, has to consider 4 and 5, and 8 for a moderator's denial.
 */
export type VodeDerMessageOutcome = ValueOf<typeof VodeDerMessageOutcome>;

/** The kinds of token in an evaluated message. */
export const MessageTokenHighlightType = {
  Text: 0,
  ModeratedText: 1,
  FlaggedSegment: 2,
  CurrentUserHighlight: 3,
  Mention: 4,
  Link: 5,
  Emote: 6,
  ClipLink: 7,
  VideoLink: 8,
  Gif: 9,
} as const;
/**
 * `MessageTextFragment` compares its `highlightType` with `ModeratedText` to decide whether to
 * mark a span.
 */
export type MessageTokenHighlightType = ValueOf<typeof MessageTokenHighlightType>;

/** The ids of the chat notices that explain how a command is used. */
export const commandUsageNoticeIDs: readonly string[] = [
  'usage_clear',
  'usage_commercial',
  'usage_raid',
  'usage_unraid',
  'usage_slow_on',
  'usage_slow_off',
  'usage_followers_on',
  'usage_followers_off',
  'usage_emote_only_on',
  'usage_emote_only_off',
  'usage_subs_on',
  'usage_subs_off',
  'usage_r9k_on',
  'usage_r9k_off',
  'unrecognized_cmd',
];
