/*
 * Draws the loading skeleton of the Following tab: a title bar above rows that each have a
 * thumbnail block and three text lines.
 */
import { StyleSheet, View } from 'react-native';
import { Placeholder } from '#app/components';
import { FOLLOWING_ROW_VERTICAL_PADDING } from '../layout';

/**
 * The values serve only as React keys, and the array's length sets the number of rows.
 */
const ROWS = [1, 2, 3, 4, 5, 6];

export function FollowingTabPlaceholder({ animated }: { animated: boolean }) {
  return (
    <View aria-busy testID="following-placeholder">
      <View style={styles.title}>
        <Placeholder animated={animated} width={96} height={20} />
      </View>
      {ROWS.map((row) => (
        <View key={row} style={styles.row}>
          <Placeholder animated={animated} width={120} height={68} />
          <View style={styles.lines}>
            <Placeholder animated={animated} width="50%" height={16} />
            <Placeholder animated={animated} width="90%" height={14} />
            <Placeholder animated={animated} width="35%" height={14} />
          </View>
        </View>
      ))}
    </View>
  );
}

/**
 * The row padding comes from the shared layout constant, so a change there also moves these rows.
 */
const styles = StyleSheet.create({
  title: { height: 48, justifyContent: 'center' },
  row: { flexDirection: 'row', gap: 8, paddingVertical: FOLLOWING_ROW_VERTICAL_PADDING },
  lines: { flex: 1, gap: 8 },
});
