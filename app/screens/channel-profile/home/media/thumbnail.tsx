import { useIntl } from 'react-intl';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { CoreImage, CoreText, formatDigitalDuration, spacing, useTheme } from '#app/components';

interface ThumbnailProps {
  src: string | null | undefined;
  lengthSeconds?: number | null;
  size: ViewStyle;
}

export function Thumbnail({ src, lengthSeconds, size }: ThumbnailProps) {
  const { locale } = useIntl();
  const { colors } = useTheme();
  return (
    <View style={[styles.frame, size, { backgroundColor: colors.backgroundAlt }]}>
      {!!src && <CoreImage src={src} alt="" style={StyleSheet.absoluteFill} />}
      {!!lengthSeconds && (
        <View style={[styles.duration, { backgroundColor: colors.backgroundOverlay }]}>
          <CoreText type="caption" color="overlay">
            {formatDigitalDuration(locale, lengthSeconds, { unpaddedLeading: true })}
          </CoreText>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { borderRadius: 4, overflow: 'hidden' },
  duration: {
    position: 'absolute',
    top: spacing.s0050,
    start: spacing.s0050,
    padding: spacing.s0050,
    borderRadius: 4,
  },
});
