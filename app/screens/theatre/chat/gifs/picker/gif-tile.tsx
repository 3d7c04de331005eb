import { memo } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, Text, View } from 'react-native';
import {
  CoreImage,
  CoreInteractive,
  createThemeStyles,
  LoadingSpinner,
  MAX_FONT_SIZE_MULTIPLIER,
  useTheme,
} from '#app/components';
import { messages } from '../messages';
import type { GifItem, PackedGif } from '../search';

const PILL_TEXT = '#000000';

const stylesOf = createThemeStyles(({ colors, fontFamily, fontSize, radii }) =>
  StyleSheet.create({
    tile: {
      position: 'absolute',
      borderRadius: 4,
      overflow: 'hidden',
      backgroundColor: colors.backgroundAlt2,
    },
    image: { flex: 1 },
    cover: {
      position: 'absolute',
      inset: 0,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: 'rgba(0, 0, 0, 0.35)',
    },
    pill: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 6,
      paddingHorizontal: 10,
      paddingVertical: 4,
      borderRadius: radii.rounded,
      backgroundColor: 'rgba(255, 255, 255, 0.9)',
    },
    pillText: { color: PILL_TEXT, fontFamily: fontFamily.bodySemibold, fontSize: fontSize.small },
  }),
);

interface GifTileProps extends PackedGif {
  animated: boolean;
  isSending: boolean;
  onChoose(gif: GifItem): void;
}

export const GifTile = memo(function GifTile({ gif, animated, isSending, onChoose, ...frame }: GifTileProps) {
  const { formatMessage } = useIntl();
  const styles = stylesOf(useTheme());
  return (
    <CoreInteractive
      accessibilityRole="button"
      accessibilityLabel={
        isSending ? formatMessage(messages.sending) : gif.title || formatMessage(messages.untitled)
      }
      onPress={() => onChoose(gif)}
      style={[styles.tile, frame]}
      testID={`gif-tile-${gif.id}`}
    >
      <CoreImage src={animated ? gif.previewUrl : gif.stillUrl} alt="" style={styles.image} />
      {isSending && (
        <View style={styles.cover}>
          <View style={styles.pill}>
            <LoadingSpinner size="small" delay={0} color={PILL_TEXT} />
            <Text maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER} style={styles.pillText}>
              {formatMessage(messages.sending)}
            </Text>
          </View>
        </View>
      )}
    </CoreInteractive>
  );
});
