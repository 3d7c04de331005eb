/*
 * Turns notices about subscriptions and gifts with an advertiser behind them into chat events.
 * Each read starts from common and adds its own tags; each toLine starts from sponsored, which
 * merges the line's base, the author and the advertiser. Both bonus match notices end in one event
 * type, told apart by variant.
 */
import { subPlanTierNumber } from '../../events';
import type { LibraryChatUser } from '../chat-message';
import { getRecipient, type NoticeContext, type NoticeReader, noticeUser, userNotice } from './kind';

const common = (notice: NoticeReader) => ({
  channel: notice.channel,
  user: notice.user(),
  activationProgressionId: notice.text('activation-progression-id'),
  advertiserHexColor: notice.text('advertiser-hex-color'),
  advertiserName: notice.text('advertiser-name'),
});

/**
 * Leaves out the type and the user's id, so each toLine sets its own type and adds userId where
 * its event carries one.
 */
const sponsored = (
  payload: { user: LibraryChatUser; advertiserName: string; advertiserHexColor: string },
  { base }: NoticeContext,
) => ({
  ...base,
  ...noticeUser(payload.user),
  advertiserName: payload.advertiserName,
  advertiserHexColor: payload.advertiserHexColor,
});

/** Subscriptions and gifts that an advertiser pays for. */
export const sponsoredNotices = {
  subsidizedsub: userNotice({
    read: common,
    toLine: (payload, context) => ({
      type: 'subsidizedsub',
      ...sponsored(payload, context),
      userId: payload.user.userID,
    }),
  }),

  subsidizedsubmysterygift: userNotice({
    read: (notice) => ({ ...common(notice), massGiftCount: notice.number('mass-gift-count') }),
    // A gift announces at least one subscription: a count of 0 becomes 1, and 5 stays 5.
    toLine: (payload, context) => ({
      type: 'subsidizedsubmysterygift',
      ...sponsored(payload, context),
      userId: payload.user.userID,
      massGiftCount: Math.max(1, payload.massGiftCount),
    }),
  }),

  giftsubbasematch: userNotice({
    read: (notice) => ({ ...common(notice), giftSubMatchQuantity: notice.number('gift-sub-match-quantity') }),
    toLine: (payload, context) => ({
      type: 'giftsubbasematch',
      ...sponsored(payload, context),
      userId: payload.user.userID,
      giftSubMatchQuantity: payload.giftSubMatchQuantity,
    }),
  }),

  giftsubbonusmatchsummary: userNotice({
    read: (notice) => ({
      ...common(notice),
      giftSubMatchQuantity: notice.number('gift-sub-match-quantity'),
      plan: notice.text('sub-plan'),
    }),
    // A summary covers the whole match and not one recipient, so the recipient fields are empty
    // strings. The channel's name from base serves as its display name.
    toLine: (payload, context) => ({
      type: 'giftsubbonusmatch',
      variant: 'summary',
      ...sponsored(payload, context),
      tierNumber: subPlanTierNumber(payload.plan),
      giftSubMatchQuantity: payload.giftSubMatchQuantity,
      channelDisplayName: context.base.channel,
      recipientDisplayName: '',
      recipientLogin: '',
    }),
  }),

  giftsubbonusmatchindividual: userNotice({
    read: (notice) => ({
      ...common(notice),
      plan: notice.text('sub-plan'),
      ...getRecipient(notice),
    }),
    // The mirror image of the summary: the recipient is filled in, while the quantity is 0 and the
    // channel name empty. Code that shows these events must check variant before using those
    // fields. The recipient's name may be the login, since getRecipient falls back to it.
    toLine: (payload, context) => ({
      type: 'giftsubbonusmatch',
      variant: 'individual',
      ...sponsored(payload, context),
      tierNumber: subPlanTierNumber(payload.plan),
      giftSubMatchQuantity: 0,
      channelDisplayName: '',
      recipientDisplayName: payload.recipientName,
      recipientLogin: payload.recipientLogin.toLowerCase(),
    }),
  }),
};
