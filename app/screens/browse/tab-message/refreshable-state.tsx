import { Animated, StyleSheet } from 'react-native';
import { PullToRefresh, type PullToRefreshProps } from '#app/components';
import { useTabsPanelScroll } from '#app/components/pager';

/** A tab's content while it has no list. It still collapses the header, and can be pulled to refresh. */
export function RefreshableState({
  children,
  ...refresh
}: Pick<PullToRefreshProps, 'refreshing' | 'onRefresh' | 'children'>) {
  const scroll = useTabsPanelScroll();
  return (
    <Animated.ScrollView
      {...scroll}
      style={styles.fill}
      contentContainerStyle={[styles.content, scroll.contentContainerStyle]}
      refreshControl={<PullToRefresh {...refresh} progressViewOffset={scroll.progressViewOffset} />}
    >
      {children}
    </Animated.ScrollView>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 }, content: { flexGrow: 1 } });
