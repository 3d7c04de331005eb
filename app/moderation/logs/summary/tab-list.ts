import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import { countTextsOf, type ModLogsCounts, type ModLogsTabKey } from './counts';

const KEYS: readonly ModLogsTabKey[] = ['messages', 'actions', 'comments'];

const messages = defineMessages({
  messages: { id: 'ModLogs.messages', defaultMessage: 'Messages' },
  actions: { id: 'ModLogs.actions', defaultMessage: 'Mod Actions' },
  comments: { id: 'ModLogs.comments', defaultMessage: 'Mod Comments' },
  withCount: { id: 'ModLogs.withCount', defaultMessage: '{label}, {count}' },
});

export interface ModLogsTab {
  key: ModLogsTabKey;
  label: string;
  badge: string | null;
  accessibilityLabel: string;
}

/** The three tabs with their counts, for the card's summary and the tab strip. */
export function useModLogsTabList(counts: ModLogsCounts): ModLogsTab[] {
  const { formatMessage } = useIntl();
  const badges = countTextsOf(counts);
  return KEYS.map((key) => {
    const label = formatMessage(messages[key]);
    const badge = badges[key];
    const accessibilityLabel = badge ? formatMessage(messages.withCount, { label, count: badge }) : label;
    return { key, label, badge, accessibilityLabel };
  });
}
