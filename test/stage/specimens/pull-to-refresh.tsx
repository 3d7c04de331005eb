/*
 * Puts the same pull-to-refresh control on a plain scroll view and on a virtualized list, with
 * counters in the heading. A pull runs the refresh handler, which raises the flag, counts, and
 * drops the flag later; pressing a row raises the other counter, showing whether touches still
 * reach the rows.
 */
import { LegendList } from '@legendapp/list/react-native';
import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { CoreInteractive, CoreText, Layout, PullToRefresh } from '#app/components';
import { clock } from '#app/platform';
import type { Specimens } from '../specimen';

/**
 * Twelve rows of 180 make 2160 of content in a 240 high window, so both lists have to scroll.
 */
const ROWS = Array.from({ length: 12 }, (_, index) => `Row ${index + 1}`);

function Pullable({ kind }: { kind: 'ScrollView' | 'LegendList' }) {
  const [refreshing, setRefreshing] = useState(false);
  const [refreshes, setRefreshes] = useState(0);
  const [presses, setPresses] = useState(0);
  const refresh = () => {
    setRefreshing(true);
    setRefreshes(refreshes + 1);
    // Ends the refresh after 1.2 seconds through the app's clock rather than the global timer, so
    // whatever drives that clock also drives this delay.
    clock().setTimeout(() => setRefreshing(false), 1200);
  };
  // The key matters for the scroll view, where rows are mapped directly; the list takes its keys
  // from keyExtractor.
  const renderRow = (row: string) => (
    <CoreInteractive
      key={row}
      onPress={() => setPresses((count) => count + 1)}
      style={{ padding: 12, height: 180 }}
    >
      <CoreText>{row}</CoreText>
    </CoreInteractive>
  );
  // Both variants share state and handler and differ only in the offset, 0 against 40.
  const control = (offset: number) => (
    <PullToRefresh refreshing={refreshing} onRefresh={refresh} progressViewOffset={offset} />
  );
  return (
    <Layout background="backgroundBase" padding="s0100" borderRadius="large">
      <CoreText bold>{`${kind}: ${refreshes} refreshes, ${presses} presses`}</CoreText>
      <View style={{ height: 240 }} testID={kind}>
        {kind === 'ScrollView' ? (
          <ScrollView refreshControl={control(0)}>{ROWS.map(renderRow)}</ScrollView>
        ) : (
          <LegendList
            style={{ flex: 1 }}
            data={ROWS}
            keyExtractor={(row) => row}
            renderItem={({ item }) => renderRow(item)}
            recycleItems={false}
            refreshControl={control(40)}
          />
        )}
      </View>
    </Layout>
  );
}

export default {
  PullToRefresh: () => (
    <>
      <Pullable kind="ScrollView" />
      <Pullable kind="LegendList" />
    </>
  ),
} satisfies Specimens;
