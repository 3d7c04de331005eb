import { type ComponentType, useCallback, useSyncExternalStore } from 'react';
import { type MessageDescriptor, useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { defineMessages } from '#app/components';

const messages = defineMessages({
  notifications: { id: 'O7lXdw', defaultMessage: 'Notifications' },
  whispers: { id: '3uOdtA', defaultMessage: 'Whispers' },
});

export interface ActivityTab {
  /** The tab's id, also in analytics. */
  subscreen: string;
  label: MessageDescriptor;
  Panel: ComponentType<{ subscreen: string }>;
  count?: { getSnapshot(): number; subscribe(listener: () => void): () => void };
  /** The label to show in place of `label` while the count is above 0. It takes `{count}`. */
  countedLabel?: MessageDescriptor;
}

/** The empty area over which the host draws a panel. */
export const ActivityTabPlaceholder = ({ subscreen }: { subscreen: string }) => (
  <View collapsable={false} style={styles.area} testID={`activity-tab-${subscreen}`} />
);

export const ACTIVITY_TABS: readonly ActivityTab[] = [
  { subscreen: 'notifications', label: messages.notifications, Panel: ActivityTabPlaceholder },
  { subscreen: 'whispers', label: messages.whispers, Panel: ActivityTabPlaceholder },
];

export function useActivityTabTitles(tabs: readonly ActivityTab[]): string[] {
  const { formatMessage } = useIntl();
  const subscribe = useCallback(
    (listener: () => void) => {
      const unsubscribes = tabs.map(({ count }) => count?.subscribe(listener));
      return () => {
        for (const unsubscribe of unsubscribes) unsubscribe?.();
      };
    },
    [tabs],
  );
  // The snapshot is one string, since a new array would count as a change each time.
  const counts = useSyncExternalStore(subscribe, () =>
    tabs.map(({ count }) => count?.getSnapshot() ?? 0).join(),
  )
    .split(',')
    .map(Number);
  return tabs.map(({ label, countedLabel }, index) => {
    const count = counts[index] ?? 0;
    return count > 0 && countedLabel ? formatMessage(countedLabel, { count }) : formatMessage(label);
  });
}

const styles = StyleSheet.create({ area: { flex: 1 } });
