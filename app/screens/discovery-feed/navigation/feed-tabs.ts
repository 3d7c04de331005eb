import { useMemo } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import { type FeedTabKey, TABS } from '../model';

const messages = defineMessages({
  // The tab with the channels that the viewer follows.
  following: { id: '1yAcb1', defaultMessage: 'Following' },
  // The tab with live streams.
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
