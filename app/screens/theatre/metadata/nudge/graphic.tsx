/*
 * Builds the callout's header: a band in the variant's background colour, with the fixed-size
 * picture centred in it. For the emote variant, which has no figure of its own, up to five emote
 * images are laid over the picture at fixed slots. The whole band is hidden from screen readers,
 * so nothing here may carry meaning that the callout's text lacks.
 */
import { StyleSheet, View } from 'react-native';
import { CoreImage } from '#app/components';
import { artBackground, CalloutArt, GRAPHIC_HEIGHT, GRAPHIC_WIDTH } from './art';
import { type FollowCalloutVariant, isEmoteCompositionVariant } from './variants';

/**
 * The order matters: the URL at the same index fills the slot, so the first emote gets the larger
 * place in the centre. The offsets are added to the anchor's position, so negative ones move an
 * end-anchored image inwards.
 */
const EMOTE_SLOTS = [
  { anchor: 'center', x: 0, y: -2, rotation: -12, size: 60 },
  { anchor: 'top-start', x: 30, y: 8, rotation: -18, size: 46 },
  { anchor: 'bottom-start', x: 16, y: -8, rotation: 14, size: 46 },
  { anchor: 'bottom-end', x: -26, y: -6, rotation: -8, size: 46 },
  { anchor: 'top-end', x: -12, y: 24, rotation: 10, size: 46 },
] as const;

/** Each anchor as a share of the free width and height. */
const ANCHORS = {
  center: [0.5, 0.5],
  'top-start': [0, 0],
  'bottom-start': [0, 1],
  'bottom-end': [1, 1],
  'top-end': [1, 0],
} as const;

/**
 * Subtracting the size first keeps an image inside the frame at either end before its offset
 * applies. For the bottom-end slot, left is 1 * (280 - 46) - 26 = 208 and top is 1 * (132 - 46) -
 * 6 = 80.
 */
function slotStyle({ anchor, x, y, rotation, size }: (typeof EMOTE_SLOTS)[number]) {
  const [across, down] = ANCHORS[anchor];
  return {
    position: 'absolute',
    left: across * (GRAPHIC_WIDTH - size) + x,
    top: down * (GRAPHIC_HEIGHT - size) + y,
    width: size,
    height: size,
    transform: [{ rotate: `${rotation}deg` }],
  } as const;
}

interface CalloutGraphicProps {
  variant: FollowCalloutVariant;
  emoteUrls?: readonly string[];
}

/** The callout's header. */
export function RecommendedFollowsCalloutGraphic({ variant, emoteUrls = [] }: CalloutGraphicProps) {
  return (
    // Larger text widens the callout, but not the picture.
    <View aria-hidden style={[styles.band, { backgroundColor: artBackground(variant) }]}>
      <View style={styles.frame} testID="recommended-follows-callout-graphic">
        <CalloutArt variant={variant} />
        {isEmoteCompositionVariant(variant) &&
          EMOTE_SLOTS.map((slot, index) => {
            // With fewer URLs than slots, the index yields undefined and the slot stays empty.
            const url = emoteUrls[index];
            return url ? (
              <CoreImage key={slot.anchor} src={url} alt="" resizeMode="contain" style={slotStyle(slot)} />
            ) : null;
          })}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  band: { alignItems: 'center' },
  frame: { width: GRAPHIC_WIDTH, height: GRAPHIC_HEIGHT },
});
