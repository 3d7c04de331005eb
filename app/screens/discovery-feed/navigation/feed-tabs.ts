import { useMemo } from 'react';
import { defineMessages, useIntl } from 'react-intl';
import { type FeedTabKey, TABS } from '../model';

const messages = defineMessages({
  following: { id: '1yAcb1', defaultMessage: 'Following' },
  live: { id: 'JoTeJt', defaultMessage: 'Live' },
  clips: { id: '5m4w45', defaultMessage: 'Clips' },
});

export interface FeedTab {
  key: FeedTabKey;
  label: string;
}

export function useFeedTabs(): readonly FeedTab[] {
  const intl = useIntl();
  return useMemo(() => TABS.map((key) => ({ key, label: intl.formatMessage(messages[key]) })), [intl]);
}
