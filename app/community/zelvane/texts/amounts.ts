import type { IntlShape } from 'react-intl';
import { defineMessages } from '#app/components';

const COMPACT = { notation: 'compact', maximumFractionDigits: 1 } as const;

const messages = defineMessages({
  zibs: { id: '7zXnKY', defaultMessage: '{zibsRemaining, plural, one {{zibs} Zib} other {{zibs} Zibs}}' },
  subs: { id: 'xDUYvW', defaultMessage: '{subsRemaining, plural, one {{subs} Sub} other {{subs} Subs}}' },
});

export const zibsText = (intl: IntlShape, count: number): string =>
  intl.formatMessage(messages.zibs, { zibsRemaining: count, zibs: intl.formatNumber(count, COMPACT) });

export const subsText = (intl: IntlShape, count: number): string =>
  intl.formatMessage(messages.subs, { subsRemaining: count, subs: intl.formatNumber(count, COMPACT) });
