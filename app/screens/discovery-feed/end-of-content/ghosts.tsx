/*
 * Draws flat shapes in the outline of feed cards. GhostCards takes the viewport and media sizes
 * from useCardLayout, works out how many cards cover the screen and renders that many identical
 * ones, while the clips placeholder gets its height from the caller. Both take their colours from
 * stylesOf, which is fed with the current theme.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { createThemeStyles, radii, useTheme } from '#app/components';
import { useCardLayout } from '../card-kit';

const stylesOf = createThemeStyles(({ colors }) =>
  StyleSheet.create({
    shape: { backgroundColor: colors.backgroundAlt },
    row: { flexDirection: 'row', alignItems: 'center', gap: 10, padding: 10 },
    lines: { flex: 1, gap: 8 },
  }),
);

/** A skeleton card. */
function GhostCard() {
  const { mediaWidth, isBeside } = useCardLayout();
  const { shape, row, lines } = stylesOf(useTheme());
  // Beside the text the video is a box with rounded corners; stacked above it, the corners stay
  // square.
  const video = { width: mediaWidth, aspectRatio: 16 / 9, borderRadius: isBeside ? radii.large : 0 };
  return (
    <View style={isBeside ? [row, { paddingHorizontal: 16 }] : undefined} aria-hidden>
      <View style={[shape, video]} />
      <View style={[row, isBeside && { flex: 1 }]}>
        <View style={[shape, { width: 40, height: 40, borderRadius: 20 }]} />
        <View style={lines}>
          <View style={[shape, { width: '45%', height: 14, borderRadius: radii.small }]} />
          <View style={[shape, { width: '80%', height: 12, borderRadius: radii.small }]} />
        </View>
      </View>
    </View>
  );
}

/** Enough skeleton cards to fill the screen. */
export const GhostCards = memo(function GhostCards() {
  const { viewportHeight, mediaWidth } = useCardLayout();
  // Only the video's height is counted, so the cards cover the screen with some to spare and the
  // page clips the rest: 800 / (360 * 9 / 16) = 3.95 gives 4 cards. A width of 0 gives none,
  // because dividing by it would yield an infinite length, which Array.from rejects.
  const count = mediaWidth > 0 ? Math.ceil(viewportHeight / (mediaWidth * (9 / 16))) : 0;
  return (
    <View style={styles.page} pointerEvents="none">
      {Array.from({ length: count }, (_, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: all alike
        <GhostCard key={index} />
      ))}
    </View>
  );
});

export function ClipsTabPlaceholder({ itemHeight }: { itemHeight: number }) {
  const { shape, row, lines } = stylesOf(useTheme());
  // The dimmed fill comes first so that the avatar and text shapes are painted over it.
  return (
    <View
      style={{ height: itemHeight, justifyContent: 'flex-end' }}
      testID="clips-tab-placeholder"
      aria-hidden
    >
      <View style={[StyleSheet.absoluteFill, shape, { opacity: 0.5 }]} />
      <View style={row}>
        <View style={[shape, { width: 40, height: 40, borderRadius: 20 }]} />
        <View style={lines}>
          <View style={[shape, { width: '40%', height: 14, borderRadius: radii.small }]} />
          <View style={[shape, { width: '70%', height: 12, borderRadius: radii.small }]} />
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { position: 'absolute', inset: 0, overflow: 'hidden' },
});
