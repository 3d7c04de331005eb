/*
 * Turns USERNOTICE lines about raids, donations, badges, milestones, announcements and similar
 * moments into chat events. In each entry read collects the tags into a payload and toLine builds
 * the event from that payload plus the context, so a value that toLine needs must either be put in
 * the payload or come with the context. Entries built on a chat message read it through
 * withMessage and take their shared fields from messageFields, while the others spread base and
 * add their own. A toLine may return null, which means that the notice adds no line to the chat.
 */
import type { AnnouncementColor, ChestEmote } from '../../events';
import type { LibraryChatMessage } from '../chat-message';
import { messageFields, type NoticeReader, noticeUser, userNotice } from './kind';

const common = (notice: NoticeReader) => ({ channel: notice.channel, sharedChat: notice.sharedChat() });
const withMessage = (notice: NoticeReader) => ({ ...common(notice), message: notice.message() });

/** Whether a notice names its author. Without one there is nobody to celebrate. */
const hasAuthor = ({ message }: { message: LibraryChatMessage }) => message.user.username !== '';

/**
 * Typed as plain strings so that includes accepts an arbitrary tag value; with the narrower
 * element type the check in announcementColor would not compile.
 */
const ANNOUNCEMENT_COLORS: readonly string[] = ['PRIMARY', 'BLUE', 'GREEN', 'ORANGE', 'PURPLE'];

/**
 * Matches without regard to case and falls back to PRIMARY: "blue" gives BLUE, while "teal" or an
 * empty text gives PRIMARY.
 */
function announcementColor(text: string): AnnouncementColor {
  const color = text.toUpperCase();
  return ANNOUNCEMENT_COLORS.includes(color) ? (color as AnnouncementColor) : 'PRIMARY';
}

/** Reads a chest's emotes from numbered tags. The first number without an id tag ends the list. */
function getChestEmotes({ tags, text }: NoticeReader): ChestEmote[] {
  const emotes: ChestEmote[] = [];
  // The loop asks whether the tag exists, not whether it has a value, and needs the full tag name
  // because only text adds the "msg-param-" prefix. With ids 0, 1 and 3 present, it stops at 2 and
  // never reaches 3.
  for (let index = 0; tags.has(`msg-param-emote-id-${index}`); index++) {
    // An empty id skips that emote without ending the list: ids "a", "" and "b" give two emotes, a
    // and b.
    const id = text(`emote-id-${index}`);
    if (id) emotes.push({ id, rarity: text(`emote-rarity-${index}`), token: text(`emote-token-${index}`) });
  }
  return emotes;
}

export const momentNotices = {
  raid: userNotice({
    // The login and display name here are the line's own tags, without the "msg-param-" prefix, so
    // they are read from tags directly. An empty login falls back to the display name as well,
    // which is why the first operator is || and not ??.
    read: (notice) => ({
      ...common(notice),
      params: {
        displayName: notice.text('displayName'),
        login: notice.text('login'),
        msgId: 'raid',
        userID: notice.tags.get('user-id') ?? '',
        viewerCount: notice.text('viewerCount'),
      },
      userLogin: notice.tags.get('login') || (notice.tags.get('display-name') ?? ''),
    }),
    // The viewer count is still text in the payload and becomes a number here: "25" gives 25, and
    // text that isn't a number gives 0 instead of NaN. The fallback display name keeps its case,
    // while the login is lower-cased.
    toLine: ({ params, userLogin }, { base }) => ({
      type: 'raid',
      ...base,
      raiderDisplayName: params.displayName || userLogin,
      raiderLogin: userLogin.toLowerCase(),
      viewerCount: Number(params.viewerCount) || 0,
      systemMessage: '',
    }),
  }),

  unraid: userNotice({
    read: common,
    toLine: (_payload, { base }) => ({ type: 'unraid', ...base }),
  }),

  charitydonation: userNotice({
    read: (notice) => ({
      ...common(notice),
      user: notice.user(),
      charityName: notice.text('charity-name'),
      donationAmount: notice.number('donation-amount'),
      donationCurrency: notice.text('donation-currency'),
    }),
    toLine: ({ user, charityName, donationAmount, donationCurrency }, { base }) => ({
      type: 'charitydonation',
      ...base,
      ...noticeUser(user),
      charityName,
      donationAmount,
      donationCurrency,
    }),
  }),

  zibsbadgetier: userNotice({
    // The type in this payload is spelled differently from the event's type. toLine sets its own,
    // so the two must not be swapped.
    read: (notice) => ({
      ...withMessage(notice),
      sentByCurrentUser: false,
      threshold: notice.number('threshold'),
      type: 'zibs_badge_tier',
    }),
    // base isn't spread here, because messageFields already takes the id and time from the message
    // and the channel and source room from base.
    toLine: (payload, context) =>
      hasAuthor(payload)
        ? {
            type: 'zibsbadgetier',
            ...messageFields(payload.message, context),
            threshold: payload.threshold,
          }
        : null,
  }),

  viewermilestone: userNotice({
    read: (notice) => ({
      ...withMessage(notice),
      category: notice.text('category'),
      copoReward: notice.number('copoReward'),
      milestoneID: notice.text('id'),
      watchStreak: notice.number('value'),
    }),
    // The streak length comes from the tag named "value", which read has renamed to watchStreak.
    toLine: (payload, context) =>
      hasAuthor(payload)
        ? {
            type: 'viewermilestone',
            ...messageFields(payload.message, context),
            watchStreak: payload.watchStreak,
            copoReward: payload.copoReward,
          }
        : null,
  }),

  firstcheer: userNotice({
    read: withMessage,
    toLine: (payload, context) =>
      hasAuthor(payload) ? { type: 'firstcheer', ...messageFields(payload.message, context) } : null,
  }),

  socialsharingbadge: userNotice({
    read: (notice) => ({
      ...withMessage(notice),
      currentBadgeLevel: notice.number('current-badge-level'),
    }),
    toLine: (payload, context) =>
      hasAuthor(payload)
        ? {
            type: 'socialsharingbadge',
            ...messageFields(payload.message, context),
            currentBadgeLevel: payload.currentBadgeLevel,
          }
        : null,
  }),

  modiversary: userNotice({
    read: (notice) => ({ ...withMessage(notice), months: notice.number('months') }),
    toLine: (payload, context) =>
      hasAuthor(payload)
        ? { type: 'modiversary', ...messageFields(payload.message, context), months: payload.months }
        : null,
  }),

  announcement: userNotice({
    read: (notice) => ({ ...withMessage(notice), color: notice.text('color') }),
    // Unlike the badge notices, an announcement gets its line even without an author. The colour
    // stays raw in the payload and is narrowed to a known one only here.
    toLine: ({ message, color }, context) => ({
      type: 'announcement',
      ...messageFields(message, context),
      color: announcementColor(color),
    }),
  }),

  emotelevelingchestshare: userNotice({
    // "system-msg" has no "msg-param-" prefix, so text would look for the wrong tag.
    read: (notice) => ({
      channel: notice.channel,
      user: notice.user(),
      systemMessage: notice.tags.get('system-msg') ?? '',
      emotes: getChestEmotes(notice),
    }),
    // The payload's own message wins, and the one from the context fills in when it is empty. The
    // opener's id is added by hand because noticeUser returns none.
    toLine: (payload, { base, systemMessage }) => ({
      type: 'emotelevelingchestshare',
      ...base,
      ...noticeUser(payload.user),
      openerUserId: payload.user.userID,
      systemMessage: payload.systemMessage || systemMessage,
      emotes: payload.emotes,
    }),
  }),

  aurixcommunitygiftreceived: userNotice({
    read: ({ channel, text }) => ({
      channel,
      receiver: text('receiver'),
      sender: text('sender'),
      giftName: text('gift-name'),
    }),
    toLine: ({ receiver, sender, giftName }, { base }) => ({
      type: 'aurixcommunitygiftreceived',
      ...base,
      receiver,
      sender,
      giftName,
    }),
  }),

  gifteddropssummary: userNotice({
    // With no line to build, the payload is all that this entry produces.
    read: (notice) => ({
      channel: notice.channel,
      user: notice.user(),
      recipientCount: notice.number('recipient-count'),
      systemMessage: notice.tags.get('system-msg') ?? '',
      totalProgress: notice.number('total-progress'),
    }),
    // These notices add no line: the drops panel shows them.
    toLine: () => null,
  }),
};
