import type { IntlShape } from 'react-intl';
import { defineMessages } from '#app/components';
import type { ChestLook } from './assets';

export const legendaryEmotesMessages = defineMessages({
  premiumChestHeading: {
    id: 'LegendaryEmotes.premiumChestHeading',
    defaultMessage:
      '{count, plural, one {You unlocked # Premium Emote Chest!} other {You unlocked # Premium Emote Chests!}}',
  },
  viewAll: { id: 'LegendaryEmotes.viewAll', defaultMessage: 'View All' },
  share: { id: 'LegendaryEmotes.share', defaultMessage: 'Share' },
  shareHint: {
    id: 'LegendaryEmotes.shareHint',
    defaultMessage: 'Share emotes you earned in chat with an automated message',
  },
});

const messages = defineMessages({
  chestHeading: {
    id: 'LegendaryEmotes.chestHeading',
    defaultMessage: '{count, plural, one {You unlocked # Emote Chest!} other {You unlocked # Emote Chests!}}',
  },
});

export const emoteChestHeading = (intl: IntlShape, look: ChestLook, count: number): string =>
  intl.formatMessage(
    look === 'premium' ? legendaryEmotesMessages.premiumChestHeading : messages.chestHeading,
    {
      count,
    },
  );
