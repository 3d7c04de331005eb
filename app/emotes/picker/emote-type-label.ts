/*
 * Turns an emote's type string into a translated label, or null for a type it has no label for,
 * which lets the caller leave the heading out.
 */
import type { IntlShape, MessageDescriptor } from 'react-intl';
import { defineMessages } from '#app/components';

const labels = defineMessages({
  SUBSCRIPTIONS: { id: 'EmoteType.subscriber', defaultMessage: 'Subscriber Emote' },
  FOLLOWER: { id: 'EmoteType.follower', defaultMessage: 'Follower Emote' },
  ZIBS_BADGE_TIERS: { id: 'EmoteType.zibs', defaultMessage: 'Zibs Emote' },
  CHANNEL_POINTS: { id: 'EmoteType.channelPoints', defaultMessage: 'Channel Points Emote' },
  ZELVANE: { id: 'EmoteType.zelvane', defaultMessage: 'Zelvane Emote' },
  TROVIK: { id: 'EmoteType.trovik', defaultMessage: 'Trovik Emote' },
  AURIX: { id: 'EmoteType.aurix', defaultMessage: 'Aurix Emote' },
  NIMBO: { id: 'EmoteType.nimbo', defaultMessage: 'Nimbo Emote' },
  COLLECTIONS: { id: 'EmoteType.legendary', defaultMessage: 'Legendary Emote' },
  GLOBALS: { id: 'EmoteType.global', defaultMessage: 'Global Emote' },
});
/**
 * SMILIES shares the label of GLOBALS. A Map finds only the keys put into it, while a plain object
 * would also answer to inherited names such as "constructor".
 */
const LABELS = new Map<string, MessageDescriptor>(Object.entries({ ...labels, SMILIES: labels.GLOBALS }));

export function emoteTypeLabel({ formatMessage }: IntlShape, type: string): string | null {
  const label = LABELS.get(type);
  return label ? formatMessage(label) : null;
}
