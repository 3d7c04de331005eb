/*
 * Lays a strip over the foot of a card and draws the whole thumbnail in it at card size, shifted
 * up so that just its lowest part shows. A vertical gradient, used as a mask, fades the strip in
 * from its top edge. Nothing is drawn when no small rendition can be derived from the URL.
 */
import { StyleSheet, View } from 'react-native';
import Svg, { Defs, Image, LinearGradient, Mask, Rect, Stop } from 'react-native-svg';
import { blurThumbnailUrl, useSvgId } from '#app/components';
import { CARD_HEIGHT, CARD_WIDTH } from './metrics';

const BLUR_FULL_FRACTION = 0.2;
/**
 * Both fractions are of the card's height, measured from its foot. The mask turns white at 1 - 0.2
 * / 0.4 = 0.5 of the band, so the band's lower half is fully blurred.
 */
const BLUR_FADE_END_FRACTION = 0.4;
const BLUR_SOURCE_DIMENSIONS = { portrait: '30x53', landscape: '40x23' };
/**
 * For a card 177 high the band is 70.8, and the image starts at 70.8 - 177 = -106.2, which makes
 * their bottom edges meet.
 */
const BAND = { width: CARD_WIDTH, height: CARD_HEIGHT * BLUR_FADE_END_FRACTION };

/** Blurs the foot of a card by scaling up a tiny rendition of its thumbnail, which needs no filter. */
export function RecapsShelfCardBottomBlur({
  thumbnailUrl,
  testID,
}: {
  thumbnailUrl: string;
  testID?: string;
}) {
  const ramp = useSvgId('recapsShelfBlurRamp');
  const mask = useSvgId('recapsShelfBlurMask');
  const uri = blurThumbnailUrl(thumbnailUrl, BLUR_SOURCE_DIMENSIONS);
  if (!uri) return null;
  return (
    <View pointerEvents="none" aria-hidden style={styles.band} testID={testID}>
      <Svg {...BAND}>
        <Defs>
          <LinearGradient id={ramp} x1="0" y1="0" x2="0" y2="1">
            <Stop offset={0} stopColor="black" />
            <Stop offset={1 - BLUR_FULL_FRACTION / BLUR_FADE_END_FRACTION} stopColor="white" />
          </LinearGradient>
          <Mask id={mask}>
            <Rect {...BAND} fill={`url(#${ramp})`} />
          </Mask>
        </Defs>
        <Image
          href={uri}
          y={BAND.height - CARD_HEIGHT}
          width={CARD_WIDTH}
          height={CARD_HEIGHT}
          preserveAspectRatio="xMidYMid slice"
          mask={`url(#${mask})`}
        />
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({ band: { position: 'absolute', bottom: 0, ...BAND } });
