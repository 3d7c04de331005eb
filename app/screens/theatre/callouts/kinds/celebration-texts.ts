import type { IntlShape, MessageDescriptor } from 'react-intl';
import { defineMessages, type ThemeName } from '#app/components';
import { makeEmoteURL } from '#app/emotes';
import { withoutBidiMarks } from '#app/platform';

const CELEBRATION_EMOTE = { id: '965738', token: 'Jubilo' };

const messages = defineMessages({
  partner: {
    id: 'CreatorAnniversaries.partner',
    defaultMessage: "Celebrate {streamerName}'s Partner anniversary in chat",
  },
  partnerWish: { id: 'CreatorAnniversaries.partnerWish', defaultMessage: 'Happy Partner anniversary!' },
  affiliate: {
    id: 'CreatorAnniversaries.affiliate',
    defaultMessage: "Celebrate {streamerName}'s Affiliate anniversary in chat",
  },
  affiliateWish: { id: 'CreatorAnniversaries.affiliateWish', defaultMessage: 'Happy Affiliate anniversary!' },
  firstStream: {
    id: 'CreatorAnniversaries.firstStream',
    defaultMessage: "Celebrate {streamerName}'s first stream anniversary in chat",
  },
  firstStreamWish: {
    id: 'CreatorAnniversaries.firstStreamWish',
    defaultMessage: 'Congrats on your streamer-versary!',
  },
  birthday: {
    id: 'CreatorAnniversaries.birthday',
    defaultMessage: "Celebrate {streamerName}'s birthday in chat",
  },
  birthdayWish: {
    id: 'CreatorAnniversaries.birthdayWish',
    defaultMessage: 'Happy birthday, {streamerName}!',
  },
});

const TEXTS = new Map<string, { title: MessageDescriptor; wish: MessageDescriptor }>([
  ['PartnerAnniversaryStreamEventCelebration', { title: messages.partner, wish: messages.partnerWish }],
  ['AffiliateAnniversaryStreamEventCelebration', { title: messages.affiliate, wish: messages.affiliateWish }],
  [
    'FirstStreamAnniversaryStreamEventCelebration',
    { title: messages.firstStream, wish: messages.firstStreamWish },
  ],
  ['CreatorBirthdayStreamEventCelebration', { title: messages.birthday, wish: messages.birthdayWish }],
]);

export const isKnownCelebration = (celebrationType: string): boolean => TEXTS.has(celebrationType);

export function creatorAnniversariesCalloutTitle(
  intl: IntlShape,
  celebrationType: string,
  streamerName: string,
): string | undefined {
  const texts = TEXTS.get(celebrationType);
  return texts && intl.formatMessage(texts.title, { streamerName });
}

/** The wish that the viewer can send to chat. */
export function creatorAnniversariesChatMessage(
  intl: IntlShape,
  celebrationType: string,
  streamerName: string,
): string | undefined {
  const texts = TEXTS.get(celebrationType);
  if (!texts) return undefined;
  return `${CELEBRATION_EMOTE.token} ${withoutBidiMarks(intl.formatMessage(texts.wish, { streamerName }))}`;
}

export const celebrationEmoteURL = (theme: ThemeName): string =>
  makeEmoteURL(CELEBRATION_EMOTE.id, { scale: 2, theme: theme === 'light' ? 'light' : 'dark' });
