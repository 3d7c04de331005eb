/*
 * Hands the pager values to the cards through context, and lays the progress bar and the corner
 * line over them. One shared value drives both the corner radius and the line's opacity, so the
 * two move together without a render.
 */
import { type ReactNode, useMemo } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useCardLayout } from '../../card-kit';
import { ActiveClipProgressBar } from '../progress';
import { type ClipPager, ClipPagerContext } from './context';
import { CORNER_RADIUS, FeedCornerReveal } from './corner-reveal';

/** Surrounds the list of clips: the progress bar, and top corners that round as the stories shelf opens. */
export function ClipPagerFrame({
  shelfProgress,
  expandedVideoTop,
  advanceFrom,
  children,
}: Required<ClipPager> & { children?: ReactNode }) {
  const { listWidth } = useCardLayout();
  // A new object would render each card that reads the context, so one is made only when a part
  // changes.
  const pager = useMemo(
    () => ({ shelfProgress, expandedVideoTop, advanceFrom }),
    [shelfProgress, expandedVideoTop, advanceFrom],
  );
  const corners = useAnimatedStyle(() => {
    // Square at 0, 8 at 0.5, and 16 at 1, where it matches the arcs of the line.
    const radius = shelfProgress.get() * CORNER_RADIUS;
    return { borderTopLeftRadius: radius, borderTopRightRadius: radius };
  });
  return (
    <Animated.View style={[styles.frame, corners]}>
      <ClipPagerContext.Provider value={pager}>{children}</ClipPagerContext.Provider>
      <ActiveClipProgressBar />
      <FeedCornerReveal opacity={shelfProgress} width={listWidth} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({ frame: { flex: 1, overflow: 'hidden' } });
