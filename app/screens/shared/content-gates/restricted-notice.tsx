import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, defineMessages, spacing, useTheme } from '#app/components';

const messages = defineMessages({
  restricted: { id: 'ayIL8r', defaultMessage: 'Content intended for certain audiences' },
});

/** Dims a picture, and says why there isn't more to see. It fills its parent. */
export function RestrictedNotice() {
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  return (
    <View
      style={[StyleSheet.absoluteFill, styles.tint, { backgroundColor: colors.backgroundOverlay }]}
      testID="restricted-notice"
    >
      <CoreText type="caption" bold color="overlay" textAlign="center">
        {formatMessage(messages.restricted)}
      </CoreText>
    </View>
  );
}

const styles = StyleSheet.create({ tint: { justifyContent: 'center', padding: spacing.s0200 } });
