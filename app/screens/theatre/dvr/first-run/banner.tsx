import { StyleSheet, View } from 'react-native';
import { ART, BANNER_HEIGHT, DvrFtueArt, OVERHANG } from './art';

const OVERHANG_PERCENT = (100 * OVERHANG) / BANNER_HEIGHT;

/** How far the art reaches above a banner of this width. */
export const dvrFtueArtOverhang = (bannerWidth: number): number => (bannerWidth / ART.width) * OVERHANG;

/** The art at the top of the rewind hint. Rendered twice: the clip for the card's corners would cut off its top. */
export function DvrFtueBanner({ cornerRadius }: { cornerRadius: number }) {
  return (
    <View aria-hidden style={styles.banner} testID="dvr-ftue-banner">
      <View style={[styles.band, { borderTopLeftRadius: cornerRadius, borderTopRightRadius: cornerRadius }]}>
        <View style={[styles.art, { top: `${-OVERHANG_PERCENT}%` }]}>
          <DvrFtueArt />
        </View>
      </View>
      <View style={styles.overhang}>
        <View style={styles.art}>
          <DvrFtueArt />
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  banner: { width: '100%', aspectRatio: ART.width / BANNER_HEIGHT },
  band: { ...StyleSheet.absoluteFill, overflow: 'hidden' },
  overhang: {
    position: 'absolute',
    bottom: '100%',
    width: '100%',
    height: `${OVERHANG_PERCENT}%`,
    overflow: 'hidden',
  },
  art: { position: 'absolute', top: 0, width: '100%', aspectRatio: ART.width / ART.height },
});
