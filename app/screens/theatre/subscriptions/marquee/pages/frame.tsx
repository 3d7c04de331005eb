import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { CoreText, type CoreTextProps, GradientScrim, type GradientStops, spacing } from '#app/components';
import { type LottieColorFilter, type LottieDocument, LottieView } from '#app/components/lottie';
import { useOrientation } from '#app/host';

const MARQUEE_PAGE_HEIGHT_PORTRAIT = 120;
const MARQUEE_PAGE_HEIGHT_LANDSCAPE = 80;
const CAPTION_BAND = 44;
const SCRIM_HEIGHT = 80;
export const DIMMING: GradientStops = [
  [0, 0],
  [1, 0.6],
];

/** The pages' background, the same in both appearances: the art and the white captions need a dark one. */
export const MARQUEE_BACKGROUND = '#451093';

export const useMarqueePageHeight = (): number =>
  useOrientation().isLandscape ? MARQUEE_PAGE_HEIGHT_LANDSCAPE : MARQUEE_PAGE_HEIGHT_PORTRAIT;

export const useMarqueeContentBandHeight = (): number => useMarqueePageHeight() - CAPTION_BAND;

/** A page's height is fixed, so its text barely follows the phone's font size. */
const MAX_CAPTION_SCALE = 1.15;

/** A line of a page's caption: a bold headline, or small print with the type "caption". */
export function MarqueeText({
  type = 'title',
  ...props
}: Pick<CoreTextProps, 'type' | 'numberOfLines' | 'children'>) {
  return (
    <CoreText
      {...props}
      type={type}
      bold={type !== 'caption'}
      family="body"
      color="overlay"
      textAlign="center"
      maxFontSizeMultiplier={MAX_CAPTION_SCALE}
    />
  );
}

interface MarqueePageFrameProps {
  animation?: LottieDocument | null;
  playing?: boolean;
  colorFilters?: readonly LottieColorFilter[];
  /** An element to show in place of an animation. */
  art?: ReactNode;
  /** A layer over the whole page, behind the caption. */
  decoration?: ReactNode;
  caption: ReactNode;
  testID: string;
}

/** One page of the marquee: a picture above a caption. */
export function MarqueePageFrame({
  animation,
  playing = false,
  colorFilters,
  art,
  decoration,
  caption,
  testID,
}: MarqueePageFrameProps) {
  return (
    <View style={[styles.page, { height: useMarqueePageHeight() }]} testID={testID}>
      <GradientScrim height={SCRIM_HEIGHT} stops={DIMMING} />
      <View style={styles.content} pointerEvents="none" aria-hidden>
        {art}
        {animation && (
          <LottieView
            source={animation}
            playing={playing}
            loop
            colorFilters={colorFilters}
            style={StyleSheet.absoluteFill}
            testID={`${testID}-lottie`}
          />
        )}
      </View>
      {decoration}
      <View style={styles.caption}>{caption}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: {
    width: '100%',
    overflow: 'hidden',
    justifyContent: 'flex-end',
    backgroundColor: MARQUEE_BACKGROUND,
  },
  content: { ...StyleSheet.absoluteFill, bottom: CAPTION_BAND },
  caption: {
    minHeight: CAPTION_BAND,
    justifyContent: 'center',
    paddingHorizontal: spacing.s0050,
    paddingBottom: spacing.s0025,
  },
});
