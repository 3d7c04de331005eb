import type { IntlShape } from 'react-intl';
import { defineMessages, formatCompactNumber, shortCount } from '#app/components';

const messages = defineMessages({
  zibs: { id: '7zXnKY', defaultMessage: '{zibsRemaining, plural, one {{zibs} Zib} other {{zibs} Zibs}}' },
  subs: { id: 'xDUYvW', defaultMessage: '{subsRemaining, plural, one {{subs} Sub} other {{subs} Subs}}' },
});

export const zibsText = (intl: IntlShape, count: number): string =>
  intl.formatMessage(messages.zibs, {
    zibsRemaining: shortCount(count),
    zibs: formatCompactNumber(intl, count),
  });

export const subsText = (intl: IntlShape, count: number): string =>
  intl.formatMessage(messages.subs, {
    subsRemaining: shortCount(count),
    subs: formatCompactNumber(intl, count),
  });
