/*
 * Turns notices about subscriptions, renewals, gifts, upgrades and gifts paid forward into chat
 * events. Each read starts from common, so the payloads share the user, the goal and the shared
 * chat data, and each toLine picks what its event shows. Named and anonymous variants of a gift or
 * gift upgrade end in the same event type and differ in isAnonymous. A payload can hold more than
 * its line does, so a new field has to be added in toLine too before the chat can show it.
 */
import { NO_AUTHOR } from '../../events';
import {
  getGoalData,
  getMethods,
  getMultiMonthData,
  getRecipient,
  type NoticeReader,
  noticeUser,
  userNotice,
} from './kind';

/**
 * goalData is undefined when the notice has no goal with a target above or below zero, and the
 * lines then pass on goalInfo as undefined.
 */
const common = (notice: NoticeReader) => ({
  channel: notice.channel,
  goalData: getGoalData(notice),
  sharedChat: notice.sharedChat(),
  user: notice.user(),
});

/**
 * One tag, "fun-fact-content", holds either a number or an emote id, and the type decides how it
 * is read. An unknown or missing type gives undefined, so its content isn't misread.
 */
function getSubscriptionFunFact({ text, number }: NoticeReader) {
  const funFactType = text('fun-fact-type');
  if (funFactType === 'following-age') return { funFactType, followingAge: number('fun-fact-content') };
  if (funFactType === 'emote-usage') return { funFactType, mostUsedEmoteID: text('fun-fact-content') };
  return undefined;
}

const getPromotion = ({ text, number }: NoticeReader) => ({
  promoGiftTotal: number('promo-gift-total'),
  promoName: text('promo-name'),
});

const getPriorGifter = ({ text, flag }: NoticeReader) => ({
  priorGifterAnonymous: flag('prior-gifter-anonymous'),
  priorGifterID: text('prior-gifter-id'),
  priorGifterName: text('prior-gifter-display-name'),
});

/**
 * Serves both named and anonymous gifts, so the payload has a user in either case; the anonymous
 * toLine must not copy it into the line. A gift without a month count is taken to last 1 month.
 */
const readGift = (notice: NoticeReader) => ({
  ...common(notice),
  ...getRecipient(notice),
  giftMonths: notice.number('gift-months', 1),
  giftTheme: notice.text('gift-theme'),
  giftToLiveFollowers: notice.flag('gift-to-live-followers'),
  methods: getMethods(notice),
  senderCount: notice.number('sender-count'),
});

/**
 * Shared by the named and the anonymous mass gift. It has no recipient, since the gifts go to
 * several people, and it reads the plan as plain text where readGift uses getMethods.
 */
const readMysteryGift = (notice: NoticeReader) => ({
  ...common(notice),
  giftMatch: notice.text('gift-match'),
  giftMatchBonusCount: notice.number('gift-match-bonus-count'),
  giftMatchExtraCount: notice.number('gift-match-extra-count'),
  giftMatchGifterDisplayName: notice.text('gift-match-gifter-display-name'),
  giftTheme: notice.text('gift-theme'),
  giftToLiveFollowers: notice.flag('gift-to-live-followers'),
  massGiftCount: notice.number('mass-gift-count'),
  plan: notice.text('sub-plan'),
  senderCount: notice.number('sender-count'),
});

export const subscriptionNotices = {
  subscription: userNotice({
    read: (notice) => ({
      ...common(notice),
      methods: getMethods(notice),
      multiMonthData: getMultiMonthData(notice),
    }),
    // multiMonthDuration is set only for more than one month: a tag of 3 gives 3, while 1 gives
    // undefined, because getMultiMonthData then returns nothing.
    toLine: ({ user, methods, multiMonthData, goalData }, { base }) => ({
      type: 'subscription',
      ...base,
      ...noticeUser(user),
      plan: methods.plan,
      planName: methods.planName,
      isAurix: methods.aurix,
      systemMessage: '',
      multiMonthDuration: multiMonthData?.multiMonthDuration,
      goalInfo: goalData,
    }),
  }),

  resub: userNotice({
    // The gift details are read only when the "was-gifted" flag is set; otherwise giftData is
    // undefined and stray gift tags have no effect. streakMonths is likewise undefined when its
    // tag is absent, so that the payload can tell an unshared streak from a streak of 0.
    read(notice) {
      const { text, number, flag } = notice;
      const wasGifted = flag('was-gifted');
      return {
        ...common(notice),
        body: notice.body,
        cumulativeMonths: number('cumulative-months'),
        funFact: getSubscriptionFunFact(notice),
        giftData: wasGifted
          ? {
              anonGift: flag('anon-gift'),
              giftMonthBeingRedeemed: number('gift-month-being-redeemed', 1),
              giftedMonths: number('gift-months', 1),
              gifterId: text('gifter-id'),
              gifterLogin: text('gifter-login'),
              gifterName: text('gifter-name'),
            }
          : undefined,
        hasViewerCustomization: text('viewer-customization-id') !== '',
        methods: getMethods(notice),
        months: number('months'),
        multiMonthData: getMultiMonthData(notice),
        shouldShareStreakTenure: flag('should-share-streak'),
        streakMonths: notice.tags.has('msg-param-streak-months') ? number('streak-months') : undefined,
        wasGifted,
      };
    },
    // The line flattens the optional parts of the payload. A missing streak becomes 0, so
    // shouldShareStreak is what tells whether to show it. wasGift is true or undefined, never
    // false. For a gifted renewal of 6 months multiMonthGiftDuration is 6; for one that wasn't
    // gifted it is undefined.
    toLine: (payload, { base }) => ({
      type: 'resub',
      ...base,
      ...noticeUser(payload.user),
      userId: payload.user.userID,
      cumulativeMonths: payload.cumulativeMonths,
      streakMonths: payload.streakMonths ?? 0,
      shouldShareStreak: payload.shouldShareStreakTenure,
      plan: payload.methods.plan,
      isAurix: payload.methods.aurix,
      body: payload.body,
      emotes: payload.user.emotes,
      systemMessage: '',
      wasGift: payload.wasGifted || undefined,
      multiMonthDuration: payload.multiMonthData?.multiMonthDuration,
      gifterDisplayName: payload.giftData?.gifterName,
      multiMonthGiftDuration: payload.giftData?.giftedMonths || undefined,
      goalInfo: payload.goalData,
    }),
  }),

  subgift: userNotice({
    read: readGift,
    // The context's system message is passed on here, whereas subscriptions and renewals set an
    // empty one. An empty gift theme becomes undefined, so the event has either a real theme or
    // none.
    toLine: (payload, { base, systemMessage }) => ({
      type: 'subgift',
      ...base,
      ...noticeUser(payload.user),
      userId: payload.user.userID,
      isAnonymous: false,
      recipientDisplayName: payload.recipientName,
      recipientLogin: payload.recipientLogin.toLowerCase(),
      giftMonths: payload.giftMonths,
      plan: payload.methods.plan,
      senderCount: payload.senderCount,
      systemMessage,
      giftTheme: payload.giftTheme || undefined,
      goalInfo: payload.goalData,
    }),
  }),

  anonsubgift: userNotice({
    read: readGift,
    // Produces the same event type as a named gift, with NO_AUTHOR in the place of the user. There
    // is no userId, and senderCount is fixed at 0, so nothing from the payload's user or its gift
    // total reaches the line.
    toLine: (payload, { base, systemMessage }) => ({
      type: 'subgift',
      ...base,
      ...NO_AUTHOR,
      isAnonymous: true,
      recipientDisplayName: payload.recipientName,
      recipientLogin: payload.recipientLogin.toLowerCase(),
      giftMonths: payload.giftMonths,
      plan: payload.methods.plan,
      senderCount: 0,
      systemMessage,
      goalInfo: payload.goalData,
    }),
  }),

  submysterygift: userNotice({
    read: readMysteryGift,
    // The event's type is "communitygift", not the notice's name. It stands for the whole batch:
    // massGiftCount is the size of this batch, and senderCount is a separate number from its own
    // tag.
    toLine: (payload, { base, systemMessage }) => ({
      type: 'communitygift',
      ...base,
      ...noticeUser(payload.user),
      isAnonymous: false,
      massGiftCount: payload.massGiftCount,
      senderCount: payload.senderCount,
      plan: payload.plan,
      systemMessage,
      giftTheme: payload.giftTheme || undefined,
      goalInfo: payload.goalData,
    }),
  }),

  anonsubmysterygift: userNotice({
    read: readMysteryGift,
    // Like anonsubgift, it replaces the author with NO_AUTHOR and sets senderCount to 0, whatever
    // the tags say.
    toLine: (payload, { base, systemMessage }) => ({
      type: 'communitygift',
      ...base,
      ...NO_AUTHOR,
      isAnonymous: true,
      massGiftCount: payload.massGiftCount,
      senderCount: 0,
      plan: payload.plan,
      systemMessage,
      goalInfo: payload.goalData,
    }),
  }),

  giftpaidupgrade: userNotice({
    read: (notice) => ({
      ...common(notice),
      ...getPromotion(notice),
      senderLogin: notice.text('sender-login'),
      senderName: notice.text('sender-name'),
    }),
    // The author of this line is the user who keeps the subscription going; the earlier gifter
    // appears only in the sender fields.
    toLine: (payload, { base }) => ({
      type: 'giftpaidupgrade',
      ...base,
      ...noticeUser(payload.user),
      isAnonymous: false,
      // Without a name, the line would call the gifter anonymous.
      senderName: payload.senderName || payload.senderLogin,
      senderLogin: payload.senderLogin,
      promoName: payload.promoName,
      promoGiftTotal: payload.promoGiftTotal,
      goalInfo: payload.goalData,
    }),
  }),

  anongiftpaidupgrade: userNotice({
    read: (notice) => ({ ...common(notice), ...getPromotion(notice) }),
    // Both sender fields are empty because the notice's reader collects no gifter. The author is
    // still named: isAnonymous speaks of the gifter, not of the user who upgrades.
    toLine: (payload, { base }) => ({
      type: 'giftpaidupgrade',
      ...base,
      ...noticeUser(payload.user),
      isAnonymous: true,
      senderName: '',
      senderLogin: '',
      promoName: payload.promoName,
      promoGiftTotal: payload.promoGiftTotal,
      goalInfo: payload.goalData,
    }),
  }),

  aurixpaidupgrade: userNotice({
    read: (notice) => ({ ...common(notice), plan: notice.text('sub-plan') }),
    toLine: ({ user, plan, goalData }, { base }) => ({
      type: 'aurixpaidupgrade',
      ...base,
      ...noticeUser(user),
      plan,
      goalInfo: goalData,
    }),
  }),

  extendsub: userNotice({
    read: (notice) => ({
      ...common(notice),
      plan: notice.text('sub-plan'),
      benefitEndMonth: notice.number('benefit-end-month'),
    }),
    toLine: ({ user, benefitEndMonth, goalData }, { base }) => ({
      type: 'extendsub',
      ...base,
      ...noticeUser(user),
      benefitEndMonth,
      goalInfo: goalData,
    }),
  }),

  communitypayforward: userNotice({
    read: (notice) => ({ ...common(notice), ...getPriorGifter(notice) }),
    // A gift to the community has no single recipient, so recipientName is empty and isCommunity
    // tells the two kinds of payforward apart.
    toLine: ({ user, priorGifterAnonymous, priorGifterName }, { base }) => ({
      type: 'payforward',
      ...base,
      ...noticeUser(user),
      isCommunity: true,
      priorGifterAnonymous,
      priorGifterName,
      recipientName: '',
    }),
  }),

  standardpayforward: userNotice({
    read: (notice) => ({ ...common(notice), ...getPriorGifter(notice), ...getRecipient(notice) }),
    // recipientName is already the login when the display name is missing, because getRecipient
    // fills it in.
    toLine: ({ user, priorGifterAnonymous, priorGifterName, recipientName }, { base }) => ({
      type: 'payforward',
      ...base,
      ...noticeUser(user),
      isCommunity: false,
      priorGifterAnonymous,
      priorGifterName,
      recipientName,
    }),
  }),
};
