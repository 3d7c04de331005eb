import { StyleSheet, Text, View } from 'react-native';
import {
  fontFamily,
  fontSize,
  MAX_FONT_SIZE_MULTIPLIER,
  Pill,
  type PillProps,
  spacing,
} from '#app/components';

const LINE_HEIGHT = 16;
/** Above one line at the largest font scale (1.5), and below two lines at the smallest (about 0.85). */
const WRAPPED_HEIGHT = 1.6 * LINE_HEIGHT;

const styles = StyleSheet.create({
  clip: { overflow: 'hidden' },
  probe: {
    position: 'absolute',
    start: 0,
    end: 0,
    opacity: 0,
    paddingHorizontal: spacing.s0100,
    fontFamily: fontFamily.bodySemibold,
    fontSize: fontSize.small,
    lineHeight: LINE_HEIGHT,
    textTransform: 'uppercase',
  },
});

interface SavePricePillProps extends Pick<PillProps, 'label' | 'type' | 'testID'> {
  shortLabel?: string;
  useShortLabel: boolean;
  /** Called when the full label doesn't fit on one line. */
  onOverflow(): void;
}

export function SavePricePill({ label, shortLabel, useShortLabel, onOverflow, ...pill }: SavePricePillProps) {
  return (
    <View style={styles.clip}>
      <Pill {...pill} label={(useShortLabel && shortLabel) || label} />
      {!useShortLabel && Boolean(shortLabel) && (
        // An invisible copy that may wrap. Its height tells, since browsers don't report a text's lines.
        <Text
          aria-hidden
          maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}
          onLayout={({ nativeEvent }) => nativeEvent.layout.height > WRAPPED_HEIGHT && onOverflow()}
          style={styles.probe}
        >
          {label}
        </Text>
      )}
    </View>
  );
}
