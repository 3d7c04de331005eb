/*
 * Describes, as types only, the lines that enter chat other than as parsed socket frames. Each
 * shape gets its literal `type` from the generic `Line`, so a check of `type` narrows either union
 * to one shape. The two unions split the lines by where they come from, and a new line has to be
 * added to one of them before code that handles the union sees it. The index re-exports this
 * module with `export type *`, so a runtime value added here would not reach the index's
 * importers.
 */
import type { ChatAuthor, ChatBadges, ChatEmoteRange, ChatLineBase } from './common';

/**
 * `Type` may itself be a union: lines that differ in name alone, such as 'chatcleared' and
 * 'liveseparator', then share one shape.
 */
interface Line<Type extends string> extends ChatLineBase {
  type: Type;
}

export interface ChatConnectedLine extends Line<'chatconnected'> {
  channelLogin?: string;
}

/** A connection problem. `reason` says why the connection dropped, when that is known. */
export interface ConnectionTroubleLine extends Line<'chatreconnecting' | 'chatdisconnected'> {
  reason?: string;
}

export interface DeletedCountLine extends Line<'deletedcount'> {
  deletedCount: number;
}

export interface UnbanNoticeLine extends Line<'unbannotice'> {
  note: string;
  requestId: string;
}

/** A moderator's action, as reported to the channel's moderators. */
export interface ModeratorActionInput {
  /** What the action applies to: "channel" for the whole chat. */
  level: string;
  action: string;
  moderatorLogin: string;
  targetLogin: string;
  args: readonly string[];
  /**
   * Text rather than a number, and required: an action without a duration still has to supply a
   * string.
   */
  duration: string;
  reason: string;
}

/**
 * Adds nothing of its own, so an input can be spread into a line without renaming a field.
 */
export interface ModeratorActionLine extends Line<'moderatoraction'>, ModeratorActionInput {}

/** Lines that the chat store makes. */
export type LocalChatEvent =
  | ChatConnectedLine
  | ConnectionTroubleLine
  | Line<'chatcleared' | 'liveseparator'>
  | DeletedCountLine
  | UnbanNoticeLine
  | ModeratorActionLine;

/**
 * `isBaselineCaughtReason` in plans.ts compares with 'baseline' but accepts any string, so
 * renaming that literal here would make it return false without a type error.
 */
export type CaughtReason = 'baseline' | 'vodeder' | 'blockedterm' | 'privateblockedterm';

export interface VodeDerLine extends Line<'vodeder'> {
  caughtMessageId: string;
  user: string;
  displayName: string;
  /**
   * String indexes count UTF-16 units, the ranges below code points. In "😀 bad" the range { start:
   * 2, end: 4 } covers "bad", while `body.slice(2, 5)` gives " ba". Split with `Array.from` first,
   * then slice to `end + 1`.
   */
  body: string;
  /** The flagged parts of `body`, in code points; `end` is inclusive. */
  moderatedRanges: readonly { start: number; end: number }[];
  emotes: readonly ChatEmoteRange[];
  caughtReason: CaughtReason;
  category?: string;
  senderUserId?: string;
  senderChatColor?: string;
}

export interface VodeDerStatusLine extends Line<'vodederstatus'> {
  status: 'allowed' | 'denied' | 'rejected';
}

export interface ShoutoutLine extends Line<'shoutout'> {
  targetChannelLogin: string;
  targetChannelDisplayName: string;
  targetChannelPrimaryColorHex?: string;
  targetUserId: string;
}

export interface SharedChatLine extends Line<'sharedchat'> {
  detail: 'start' | 'newParticipant';
  participantDisplayName: string;
}

export interface ExtensionMessageLine extends Line<'extensionmessage'> {
  displayName: string;
  color: string;
  badges: ChatBadges;
  body: string;
  emotes: readonly ChatEmoteRange[];
  extensionClientID: string;
  extensionVersion: string;
}

export interface RewardGiftLine extends Line<'rewardgift'>, ChatAuthor {
  triggerType: string;
  selectedCount: number;
  totalRewardCount: number;
}

/**
 * The icon and every `cta` field can be absent, so a display has to work with the title alone.
 */
export interface InlinePrivateCalloutLine extends Line<'inlineprivatecallout'> {
  title: string;
  iconUrl?: string;
  cta?: string;
  ctaUrl?: string;
  ctaModalId?: string;
  ctaPostActionContent?: string;
  ctaChatMessage?: string;
  reopenCalloutId?: string;
  privateSID: string;
  trackingType: string;
}

export interface ZibsCharityLine extends Line<'zibscharity'> {
  total: number;
  charityName: string;
  hashtag: string;
  learnMore: string;
  daysLeft: number;
  hoursLeft: number;
}

export interface InfoLine extends Line<'info'> {
  body: string;
}

export interface ChallengeContributionLine extends Line<'communitychallengecontribution'> {
  challengeName: string;
  displayName: string;
  userContribution: number;
  /**
   * The elements are `unknown`: code must narrow one before it reads a field, though `length` can
   * be used directly.
   */
  otherContributors: readonly unknown[];
  hasMultipleChallenges: boolean;
}

/** Lines that reach chat from push messages and callouts, never from its socket. */
export type OutsideChatEvent =
  | VodeDerLine
  | VodeDerStatusLine
  | ShoutoutLine
  | SharedChatLine
  | ExtensionMessageLine
  | RewardGiftLine
  | InlinePrivateCalloutLine
  | ZibsCharityLine
  | InfoLine
  | ChallengeContributionLine;
