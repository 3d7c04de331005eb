import { useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { spacing, Tabs, type TabsProps } from '#app/components';

/** Leaves the end of the previous tab visible, as a hint that the bar scrolls. */
const LEAD_IN = spacing.s0600;

/** Tabs that scroll sideways, and keep the active one in view. */
export function ScrollingTabs(props: Pick<TabsProps, 'tabs' | 'activeIndex' | 'onChange'>) {
  const scrollView = useRef<ScrollView>(null);
  const [starts, setStarts] = useState<Readonly<Record<number, number>>>({});
  const activeStart = starts[props.activeIndex];
  useEffect(() => {
    if (activeStart !== undefined) scrollView.current?.scrollTo({ x: Math.max(0, activeStart - LEAD_IN) });
  }, [activeStart]);
  return (
    <ScrollView ref={scrollView} horizontal showsHorizontalScrollIndicator={false} style={styles.bar}>
      <Tabs
        {...props}
        alignment="left"
        onItemLayout={(index, x) => setStarts((held) => ({ ...held, [index]: x }))}
        testID="leaderboard-tab"
      />
    </ScrollView>
  );
}

const styles = StyleSheet.create({ bar: { flexGrow: 0, flexShrink: 0, marginHorizontal: -spacing.s0200 } });
