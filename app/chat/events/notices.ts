/*
 * Describes, as types only, the lines for notices, room modes and one-tap combos. The shapes are
 * built in layers: `Line` fixes the `type` literal, `AuthoredLine` adds the author, and
 * `AuthoredTextLine` and `SponsoredLine` add the author's text or an advertiser. Each literal
 * belongs to one shape, so a check of `type` is enough to narrow a line. Notices, room modes and
 * one-tap lines have separate unions, and a handler for all of them must accept all three.
 */
import type { ChatAuthor, ChatEmoteRange, ChatGoalInfo, ChatLineBase } from './common';

/**
 * Has the same name as the helper in local.ts. Neither is exported, so the index can re-export
 * both modules without a clash.
 */
interface Line<Type extends string> extends ChatLineBase {
  type: Type;
}

/**
 * For events with a person behind them but no text. Lines without `ChatAuthor`, such as
 * `RaidLine`, carry names in fields of their own.
 */
interface AuthoredLine<Type extends string> extends Line<Type>, ChatAuthor {}

interface AuthoredTextLine<Type extends string> extends AuthoredLine<Type> {
  /** The author's id, by which viewers block. */
  userId?: string;
  /**
   * A plain `string`, where viewers' messages have `RawText`: it fits anything that takes a
   * string, without `readMessage`.
   */
  body: string;
  emotes: readonly ChatEmoteRange[];
}

interface SponsoredLine<Type extends string> extends AuthoredLine<Type> {
  advertiserName: string;
  advertiserHexColor: string;
}

export interface SlowModeLine extends Line<'slowmode'> {
  /**
   * Read this, not `length`, to learn whether the mode is on: an enabled mode reported by a notice
   * has length 0 as well.
   */
  enabled: boolean;
  /** Seconds between messages; 0 when off, or when the line comes from a notice. */
  length: number;
}

export interface FollowerOnlyModeLine extends Line<'followeronlymode'> {
  /**
   * A test such as `length > 0` can't replace this flag: it would take a mode that admits any
   * follower for one that is off.
   */
  enabled: boolean;
  /** Required minutes of following; 0 admits any follower. Lines that come from a notice always have 0. */
  length: number;
}

/**
 * These modes share one shape because on or off is all they carry; `type` tells which one changed.
 */
export interface SwitchModeLine extends Line<'emoteonlymode' | 'subonlymode' | 'r9kmode'> {
  enabled: boolean;
}

export type RoomModeLine = SlowModeLine | FollowerOnlyModeLine | SwitchModeLine;

export interface RoomModsLine extends Line<'roommods'> {
  moderatorLogins: readonly string[];
}

export interface ServerNoticeLine extends Line<'notice'> {
  noticeId: string;
  body: string;
}

export interface SubscriptionLine extends AuthoredLine<'subscription'> {
  /**
   * A code that `subPlanTierNumber` in plans.ts can turn into a tier: "2000" / 1000 gives 2, while
   * text that isn't a number, or a value below 1000, gives 1.
   */
  plan: string;
  planName: string;
  /**
   * The tier number can't replace this flag, since the Aurix plan and "1000" both come out as tier
   * 1.
   */
  isAurix: boolean;
  systemMessage: string;
  multiMonthDuration?: number;
  goalInfo?: ChatGoalInfo;
}

export interface ResubLine extends AuthoredTextLine<'resub'> {
  cumulativeMonths: number;
  streakMonths: number;
  /**
   * `streakMonths` is present whatever this flag says, so code that displays the streak has to
   * test the flag itself.
   */
  shouldShareStreak: boolean;
  plan: string;
  isAurix: boolean;
  systemMessage: string;
  /**
   * Either `true` or absent: `false` is a type error, so code that builds the line leaves the
   * field out for other subs.
   */
  wasGift?: true;
  multiMonthDuration?: number;
  gifterDisplayName?: string;
  multiMonthGiftDuration?: number;
  goalInfo?: ChatGoalInfo;
}

export interface SubGiftLine extends AuthoredLine<'subgift'> {
  /** The giver's id; missing for an anonymous gift. */
  userId?: string;
  /**
   * The author fields are part of the shape even for an anonymous gift, so test this flag before
   * naming a giver.
   */
  isAnonymous: boolean;
  recipientDisplayName: string;
  recipientLogin: string;
  giftMonths: number;
  plan: string;
  senderCount: number;
  systemMessage: string;
  giftTheme?: string;
  goalInfo?: ChatGoalInfo;
}

export interface CommunityGiftLine extends AuthoredLine<'communitygift'> {
  isAnonymous: boolean;
  /**
   * One line covers the whole batch: it has the number of gifts but no recipient, unlike
   * `SubGiftLine`.
   */
  massGiftCount: number;
  senderCount: number;
  plan: string;
  systemMessage: string;
  giftTheme?: string;
  goalInfo?: ChatGoalInfo;
}

export interface SubsidizedSubLine extends SponsoredLine<'subsidizedsub'> {
  /**
   * Required here, whereas `SubGiftLine` and the lines with text may lack the id.
   */
  userId: string;
}

export interface SubsidizedSubMysteryGiftLine extends SponsoredLine<'subsidizedsubmysterygift'> {
  userId: string;
  massGiftCount: number;
}

export interface GiftSubBaseMatchLine extends SponsoredLine<'giftsubbasematch'> {
  userId: string;
  giftSubMatchQuantity: number;
}

export interface GiftSubBonusMatchLine extends SponsoredLine<'giftsubbonusmatch'> {
  /**
   * The recipient fields below are required for both variants, so the type alone won't tell a
   * display when to show them; `variant` does.
   */
  variant: 'summary' | 'individual';
  tierNumber: number;
  giftSubMatchQuantity: number;
  channelDisplayName: string;
  recipientDisplayName: string;
  recipientLogin: string;
}

export interface ChestEmote {
  id: string;
  token: string;
  /**
   * An open string, so a lookup by rarity needs a fallback for values it doesn't know.
   */
  rarity: string;
}

export interface EmoteLevelingChestShareLine extends AuthoredLine<'emotelevelingchestshare'> {
  openerUserId: string;
  systemMessage: string;
  /** The chest's contents: whole emotes, not ranges in the text. */
  emotes: readonly ChestEmote[];
}

export interface GiftPaidUpgradeLine extends AuthoredLine<'giftpaidupgrade'> {
  isAnonymous: boolean;
  senderName: string;
  senderLogin: string;
  promoName: string;
  promoGiftTotal: number;
  goalInfo?: ChatGoalInfo;
}

export interface AurixPaidUpgradeLine extends AuthoredLine<'aurixpaidupgrade'> {
  plan: string;
  goalInfo?: ChatGoalInfo;
}

/**
 * Test `benefitEndMonth` for 0 before making a date: `new Date(year, benefitEndMonth - 1)` gives
 * May for 5, but December of the previous year for 0.
 */
export interface ExtendSubLine extends AuthoredLine<'extendsub'> {
  /** The month's number in the year; 0 when unknown. */
  benefitEndMonth: number;
  goalInfo?: ChatGoalInfo;
}

export interface PayForwardLine extends AuthoredLine<'payforward'> {
  isCommunity: boolean;
  /**
   * `priorGifterName` is required either way, so check this flag before showing the name.
   */
  priorGifterAnonymous: boolean;
  priorGifterName: string;
  recipientName: string;
}

export interface CharityDonationLine extends AuthoredLine<'charitydonation'> {
  charityName: string;
  donationAmount: number;
  donationCurrency: string;
}

export interface ZibsBadgeTierLine extends AuthoredTextLine<'zibsbadgetier'> {
  threshold: number;
}

export interface ViewerMilestoneLine extends AuthoredTextLine<'viewermilestone'> {
  watchStreak: number;
  copoReward: number;
}

export interface SocialSharingBadgeLine extends AuthoredTextLine<'socialsharingbadge'> {
  currentBadgeLevel: number;
}

export interface ModiversaryLine extends AuthoredTextLine<'modiversary'> {
  months: number;
}

export interface AurixCommunityGiftReceivedLine extends Line<'aurixcommunitygiftreceived'> {
  receiver: string;
  sender: string;
  giftName: string;
}

export type AnnouncementColor = 'PRIMARY' | 'BLUE' | 'GREEN' | 'ORANGE' | 'PURPLE';

/**
 * `Omit` lets the field below replace the inherited `color` instead of narrowing it, so the
 * author's colour can't be read from an announcement.
 */
export interface AnnouncementLine extends Omit<AuthoredTextLine<'announcement'>, 'color'> {
  /** The announcement's colour, not the author's. */
  color: AnnouncementColor;
}

export interface RaidLine extends Line<'raid'> {
  raiderDisplayName: string;
  raiderLogin: string;
  viewerCount: number;
  systemMessage: string;
}

export type UnraidLine = Line<'unraid'>;

/**
 * 'firstcheer' adds no fields and has no exported name; `Extract<ChatNoticeEvent, { type:
 * 'firstcheer' }>` gets its shape.
 */
export type ChatNoticeEvent =
  | ServerNoticeLine
  | SubscriptionLine
  | ResubLine
  | SubGiftLine
  | CommunityGiftLine
  | SubsidizedSubLine
  | SubsidizedSubMysteryGiftLine
  | GiftSubBaseMatchLine
  | GiftSubBonusMatchLine
  | EmoteLevelingChestShareLine
  | GiftPaidUpgradeLine
  | AurixPaidUpgradeLine
  | ExtendSubLine
  | PayForwardLine
  | CharityDonationLine
  | ZibsBadgeTierLine
  | ViewerMilestoneLine
  | AuthoredTextLine<'firstcheer'>
  | SocialSharingBadgeLine
  | ModiversaryLine
  | AurixCommunityGiftReceivedLine
  | AnnouncementLine
  | RaidLine
  | UnraidLine;

/** The stages of a one-tap cheering combo. `productId` is the gift's id. */
export interface OneTapBreakpointLine extends Line<'onetapbreakpoint'> {
  productId: string;
  zibsAmount: number;
  breakpointNumber: number;
}

export interface OneTapStreakStartedLine extends Line<'onetapstreakstarted'> {
  productId: string;
  remainingSeconds: number;
}

export interface OneTapStreakExpiredLine extends Line<'onetapstreakexpired'> {
  productId: string;
  channelDisplayName: string;
  zibsAmount: number;
  totalTaps: number;
  /**
   * The type promises neither an order nor an entry, so code that wants the top tapper must allow
   * for an empty list.
   */
  topContributions: readonly { userName: string; tapCount: number }[];
}

export interface OneTapGiftRedeemedLine extends Line<'onetapgiftredeemed'> {
  productId: string;
  userDisplayName: string;
  zibsAmount: number;
}

export type OneTapEvent =
  OneTapBreakpointLine | OneTapStreakStartedLine | OneTapStreakExpiredLine | OneTapGiftRedeemedLine;
