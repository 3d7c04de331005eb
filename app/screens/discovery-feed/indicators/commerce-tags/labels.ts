/*
 * Turns an indicator into the translated text of its tag. The kind picks a message table, and
 * within it the celebration type or the resolved Zelvane variant picks the message; the level and
 * the remaining hours fill the placeholders.
 */
import type { IntlShape } from 'react-intl';
import { defineMessages } from '#app/components';
import { type CommerceIndicator, resolveZelvaneVariant } from './indicator';

const celebrations = defineMessages({
  CreatorBirthdayStreamEventCelebration: { id: 'VuzzUI', defaultMessage: "It's my birthday!" },
  PartnerAnniversaryStreamEventCelebration: { id: 'UM6SDs', defaultMessage: 'Partner Anniversary' },
  AffiliateAnniversaryStreamEventCelebration: { id: 'tVUC1T', defaultMessage: 'Affiliate Anniversary' },
  FirstStreamAnniversaryStreamEventCelebration: { id: 'UVpHhn', defaultMessage: 'First Streamversary!' },
});

/**
 * The keys must cover each ZelvaneVariant, because the formatter indexes this table with the
 * resolver's result. The level goes to all six messages.
 */
const zelvanes = defineMessages({
  allTimeHigh: { id: 'gLtWLG', defaultMessage: 'All-Time High Train Level {level}' },
  goldenPelko: { id: 'EROlpy', defaultMessage: 'Golden Pelko Train Level {level}' },
  treasure: { id: 'CtqLrw', defaultMessage: 'Treasure Train Level {level}' },
  community: { id: '3Rjf1C', defaultMessage: 'Community Train Level {level}' },
  mythic: { id: 'lnruKy', defaultMessage: 'Mythic Train Level {level}' },
  regular: { id: 'iwdKgz', defaultMessage: 'Zelvane Level {level}' },
});

const messages = defineMessages({
  creatorBadgeDrop: { id: 'RgLnXD', defaultMessage: 'Creator Badge Drop' },
  trovik: { id: '8E1P/0', defaultMessage: 'Trovik' },
  creatorPromo: { id: 'WSE3ol', defaultMessage: 'Discount • Ends in {hours}h' },
});

export function formatCommerceIndicatorLabel(
  { formatMessage }: IntlShape,
  indicator: CommerceIndicator,
): string {
  switch (indicator.kind) {
    case 'streamEvent':
      return formatMessage(celebrations[indicator.celebrationType]);
    case 'zelvane':
      return formatMessage(zelvanes[resolveZelvaneVariant(indicator)], { level: indicator.level });
    case 'creatorPromo':
      return formatMessage(messages.creatorPromo, { hours: indicator.hoursRemaining });
    // Takes the kinds whose message has no placeholder, here a badge drop and a Trovik. A kind
    // that needs values must get its own case, or its placeholder stays unfilled.
    default:
      return formatMessage(messages[indicator.kind]);
  }
}
