import { Image, StyleSheet, View } from 'react-native';
import { useTheme } from '#app/components';
import blackTile from '../assets/ghost-tile-black.png';
import whiteTile from '../assets/ghost-tile-white.png';
import { useFillSize } from './fill-size';

const TILE = { width: 150, height: 74 };

const styles = StyleSheet.create({
  overlay: { ...StyleSheet.absoluteFill, overflow: 'hidden' },
  row: { flexDirection: 'row' },
});

const indices = (length: number, step: number) => [...Array(Math.ceil(length / step)).keys()];

export interface GhostTileOverlayProps {
  /** "contrast" stands out from the theme's background; "blend" is of its colour. */
  tone?: 'contrast' | 'blend';
  /** A colour for the pattern, in place of `tone`. */
  tint?: string;
  opacity?: number;
  zIndex?: number;
  testID?: string;
}

/** Covers its parent with the ghost pattern of anonymous gifts. */
export function GhostTileOverlay({
  tone = 'contrast',
  tint,
  opacity = 0.6,
  zIndex = 2,
  testID,
}: GhostTileOverlayProps) {
  const { size, onLayout } = useFillSize();
  const isDark = useTheme().appearance === 'dark';
  const tile = isDark === (tone === 'contrast') ? whiteTile : blackTile;
  // The phone's bundler gives an asset id, the browser's a URL.
  const source = typeof tile === 'string' ? { uri: tile } : tile;
  return (
    <View
      pointerEvents="none"
      aria-hidden
      onLayout={onLayout}
      style={[styles.overlay, { opacity, zIndex }]}
      testID={testID}
    >
      {indices(size.height, TILE.height).map((row) => (
        <View key={row} style={styles.row}>
          {indices(size.width, TILE.width).map((column) => (
            <Image
              key={column}
              source={source}
              tintColor={tint}
              resizeMode="stretch"
              fadeDuration={0}
              style={TILE}
            />
          ))}
        </View>
      ))}
    </View>
  );
}
