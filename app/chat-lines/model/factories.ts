/*
 * Turns plain inputs into chat line objects and keeps no state. Kinds that have an author go
 * through `authored`, which lifts the nested author's fields up into the line; the sponsored ones
 * go through `sponsored`, which calls `authored` and adds the advertiser's name and colour. The
 * shared chat line has no author, and the extension's message maps its own sender, taking its body
 * and emote ranges from the joined fragments.
 */
import { ANONYMOUS_GIFTER_ID, type ChatAuthor, type ChatLineBase, subPlanTierNumber } from '#app/chat';
import { parseTimeOrZero } from '#app/platform';
import type { LineOf } from '../line-renderers';
import { type ExtensionFragment, extensionFragmentsToBody } from './fragments';

// Makes lines for features that push them into chat. The socket's own lines, some of the same kinds, are made in app/chat/wire.

export { ANONYMOUS_GIFTER_ID };

/**
 * Here `user` is the whole author object, whereas in the finished line `user` is only that
 * object's own `user` field.
 */
interface FromAuthor extends ChatLineBase {
  user: ChatAuthor;
}

interface Sponsored extends FromAuthor {
  advertiserName: string;
  advertiserHexColor: string;
}

/**
 * Names each field instead of spreading the input, so that what else the callers pass in, such as
 * `plan`, stays out of the line. The author is renamed while destructuring because its inner
 * `user` takes that name. The badges are passed on by reference, not copied.
 */
const authored = ({ id, vmxSentTs, channel, user: author }: FromAuthor) => {
  const { user, displayName, color, badges } = author;
  return { id, vmxSentTs, channel, user, displayName, color, badges };
};

const sponsored = (input: Sponsored) => ({
  ...authored(input),
  advertiserName: input.advertiserName,
  advertiserHexColor: input.advertiserHexColor,
});

export const makeSharedChatLine = ({
  id,
  vmxSentTs,
  channel,
  detail,
  participantDisplayName = '',
}: ChatLineBase & {
  detail: 'start' | 'newParticipant';
  participantDisplayName?: string;
}): LineOf<'sharedchat'> => ({ type: 'sharedchat', id, vmxSentTs, channel, detail, participantDisplayName });

export const makeGiftSubBaseMatchLine = (
  input: Sponsored & { userId: string; giftSubMatchQuantity: number },
): LineOf<'giftsubbasematch'> => ({
  type: 'giftsubbasematch',
  ...sponsored(input),
  userId: input.userId,
  giftSubMatchQuantity: input.giftSubMatchQuantity,
});

/**
 * One match for one recipient. The quantity of 0 and the empty channel name only fill fields that
 * the summary variant uses, so check `variant` before reading them.
 */
export const makeGiftSubBonusMatchIndividualLine = (
  input: Sponsored & { plan: string; recipientDisplayName: string; recipientLogin: string },
): LineOf<'giftsubbonusmatch'> => ({
  type: 'giftsubbonusmatch',
  variant: 'individual',
  ...sponsored(input),
  tierNumber: subPlanTierNumber(input.plan),
  giftSubMatchQuantity: 0,
  channelDisplayName: '',
  recipientDisplayName: input.recipientDisplayName,
  recipientLogin: input.recipientLogin,
});

/**
 * The counterpart for a whole match: it carries the quantity and the channel, and leaves both
 * recipient fields empty.
 */
export const makeGiftSubBonusMatchSummaryLine = (
  input: Sponsored & { plan: string; giftSubMatchQuantity: number; channelDisplayName: string },
): LineOf<'giftsubbonusmatch'> => ({
  type: 'giftsubbonusmatch',
  variant: 'summary',
  ...sponsored(input),
  tierNumber: subPlanTierNumber(input.plan),
  giftSubMatchQuantity: input.giftSubMatchQuantity,
  channelDisplayName: input.channelDisplayName,
  recipientDisplayName: '',
  recipientLogin: '',
});

export const makeRewardGiftLine = (
  input: FromAuthor & { triggerType: string; selectedCount: number; totalRewardCount: number },
): LineOf<'rewardgift'> => ({
  type: 'rewardgift',
  ...authored(input),
  triggerType: input.triggerType,
  selectedCount: input.selectedCount,
  totalRewardCount: input.totalRewardCount,
});

export const makeSubsidizedSubLine = (input: Sponsored & { userId: string }): LineOf<'subsidizedsub'> => ({
  type: 'subsidizedsub',
  ...sponsored(input),
  userId: input.userId,
});

export const makeSubsidizedSubMysteryGiftLine = (
  input: Sponsored & { userId: string; massGiftCount: number },
): LineOf<'subsidizedsubmysterygift'> => ({
  type: 'subsidizedsubmysterygift',
  ...sponsored(input),
  userId: input.userId,
  massGiftCount: input.massGiftCount,
});

export interface ExtensionMessage {
  id: string;
  /** When the message was sent, as a date string; may be empty. */
  sentAt: string;
  content: { fragments: readonly ExtensionFragment[] };
  sender: {
    displayName: string;
    chatColor: string;
    badges: readonly { setID: string; version: string }[];
    extensionClientID: string;
    extensionVersion: string;
  };
}

/**
 * A date that can't be parsed doesn't drop the message: `soon` gives a `vmxSentTs` of 0. Badges
 * become a map by set, so when a set comes twice, as with versions 1 and 2 of `a`, the later
 * version wins.
 */
export const makeExtensionMessageLine = (
  channelLogin: string,
  { id, sentAt, content, sender }: ExtensionMessage,
): LineOf<'extensionmessage'> => ({
  type: 'extensionmessage',
  id,
  vmxSentTs: parseTimeOrZero(sentAt),
  channel: channelLogin,
  displayName: sender.displayName,
  color: sender.chatColor,
  badges: new Map(sender.badges.map(({ setID, version }) => [setID, version])),
  ...extensionFragmentsToBody(content.fragments),
  extensionClientID: sender.extensionClientID,
  extensionVersion: sender.extensionVersion,
});
