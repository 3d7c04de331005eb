import type { IntlShape } from 'react-intl';
import { defineMessages } from '#app/components';
import type { EventsBarInput } from './types';

/** What each entry has beside its kind's own fields. */
export type EntryTexts = Pick<EventsBarInput, 'channelId' | 'announcementText' | 'displayText'>;

const messages = defineMessages({
  results: { id: 'm3gUY/', defaultMessage: 'Results: {outcome} ({percent})' },
});

/** The result of a poll or a prediction. `percent` goes from 0 to 100. */
export const formatResult = (intl: IntlShape, outcome: string, percent: number): string =>
  intl.formatMessage(messages.results, {
    outcome,
    percent: intl.formatNumber(percent / 100, { style: 'percent', maximumFractionDigits: 0 }),
  });
