import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { VerticalDragArea } from '#app/components';
import { type FeedListBundle, FeedListView } from '../list';
import { useFeedChrome } from './chrome-context';

/** The list of one tab. While another tab is shown it stays as it was last seen. */
export function FeedTabList({
  active,
  status,
  bundle,
  placeholder = null,
}: {
  active: boolean;
  /** The message that replaces the list, if any. */
  status: ReactNode;
  bundle: FeedListBundle | null;
  placeholder?: ReactNode;
}) {
  const { shelf } = useFeedChrome();
  const [lastShown, setLastShown] = useState<FeedListBundle | null>(null);
  if (active && !status && bundle && bundle !== lastShown) setLastShown(bundle);
  if (active && status) {
    return (
      <VerticalDragArea handlers={shelf.shelfGesture}>
        <View style={styles.status}>{status}</View>
      </VerticalDragArea>
    );
  }
  const shown = active ? bundle : lastShown;
  return shown ? <FeedListView {...shown} /> : placeholder;
}

const styles = StyleSheet.create({ status: { flex: 1 } });
