import { StyleSheet, View } from 'react-native';
import Svg, { Defs, G, LinearGradient, Path, Rect, Stop } from 'react-native-svg';
import { RawSvgLogoVexoraWordmark, SVG_FILL, useSvgId, vexoraPurple } from '#app/components';
import { useOrientation } from '#app/host';

const WHITE = '#FFFFFF';

const VARIANTS = {
  hero: {
    wordmark: { width: 90, height: 30 },
    logo: { width: 113, height: 24 },
    row: { justifyContent: 'space-between', paddingHorizontal: 18 },
    landscapeShift: 0,
  },
  compact: {
    wordmark: { width: 80, height: 19 },
    logo: { width: 92, height: 20 },
    row: { gap: 60 },
    landscapeShift: 0,
  },
  marquee: {
    wordmark: { width: 84, height: 19 },
    logo: { width: 94, height: 20 },
    row: { gap: 41 },
    landscapeShift: 28,
  },
} as const;

const Star = () => (
  <Svg width={373} height={210} viewBox="0 0 373 210" style={styles.star}>
    <Path
      fill={WHITE}
      fillOpacity={0.14}
      d="M186.5 0Q200 92 373 105 200 118 186.5 210 173 118 0 105 173 92 186.5 0Z"
    />
    <Path fill={WHITE} d="M181 93q1 11 12 12-11 1-12 12-1-11-12-12 11-1 12-12Z" />
  </Svg>
);

/** The GIF provider's mark: a play button and the word "GIFS". */
const ProviderLogo = (size: { width: number; height: number }) => (
  <Svg {...size} viewBox="0 0 113 24">
    <G fill="none" stroke={WHITE} strokeWidth={3.5} strokeLinecap="round" strokeLinejoin="round">
      <Path d="M6 3v18l16-9zM49 5.5A9 9 0 1 0 52 12h-8M62 3v18M72 21V3h13M72 12h10M107 5c-3-3-13-3-13 2.5 0 6 14 3 14 9 0 5.5-11 5.5-14 2.5" />
    </G>
  </Svg>
);

/** The service's and the provider's marks around a star. Covers its parent. */
export function GifBrandArtwork({ variant = 'hero' }: { variant?: keyof typeof VARIANTS }) {
  const { wordmark, logo, row, landscapeShift } = VARIANTS[variant];
  const shift = useOrientation().isPortrait ? 0 : landscapeShift;
  return (
    <View aria-hidden style={[styles.layer, shift > 0 && { transform: [{ translateY: shift }] }]}>
      <Star />
      <View style={[styles.layer, row]}>
        <RawSvgLogoVexoraWordmark {...wordmark} fill={WHITE} />
        <ProviderLogo {...logo} />
      </View>
    </View>
  );
}

export function GifBrandBanner({ variant }: { variant: 'hero' | 'compact' }) {
  const gradientId = useSvgId('gifBrandBanner');
  return (
    <View style={[styles.banner, { height: variant === 'compact' ? 77 : 128 }]}>
      <Svg {...SVG_FILL} aria-hidden>
        <Defs>
          <LinearGradient id={gradientId} x1="0" y1="0" x2="0" y2="1">
            <Stop offset="0%" stopColor={vexoraPurple.purple9} />
            <Stop offset="100%" stopColor="#FF75E6" />
          </LinearGradient>
        </Defs>
        <Rect width="100%" height="100%" fill={`url(#${gradientId})`} />
      </Svg>
      <GifBrandArtwork variant={variant} />
    </View>
  );
}

const styles = StyleSheet.create({
  banner: { overflow: 'hidden' },
  layer: {
    position: 'absolute',
    inset: 0,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  star: { flexShrink: 0, transform: [{ rotate: '16.87deg' }] },
});
