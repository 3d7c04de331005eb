/*
 * Tells the headliner ad whether it is on screen, from the tab's visibility and the cell's
 * position.
 */
import { StyleSheet, View } from 'react-native';
import { HeadlinerAdContainer } from '../ads';
import { useFollowingRowsVisible } from './impressions';
import { useCellViewport } from './list';

const BOTTOM_MARGIN = 12;

export function HeadlinerSlot() {
  const isHalfInView = useCellViewport(({ top, bottom, cellHeight }) => {
    const height = cellHeight - BOTTOM_MARGIN;
    // A 212-high cell leaves 200, so 100 must show. An empty slot leaves 0, which would otherwise
    // pass as 0 >= 0.
    return height > 0 && Math.min(bottom, height) - Math.max(top, 0) >= height / 2;
  });
  const isTabVisible = useFollowingRowsVisible();
  return (
    <View style={styles.slot}>
      <HeadlinerAdContainer isOnScreen={isTabVisible && isHalfInView} />
    </View>
  );
}

const styles = StyleSheet.create({ slot: { marginBottom: BOTTOM_MARGIN } });
