import type { ComponentType } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, defineMessages, spacing } from '#app/components';

const messages = defineMessages({ title: { id: 'Bh5hL1', defaultMessage: 'Activity' } });

const HEIGHT = 44;
/** The width kept free on both sides, so that the title stays centred and clear of `HeaderRight`. */
const CONTROL_WIDTH = 44;

export function ActivityHeader({ HeaderRight }: { HeaderRight?: ComponentType }) {
  const { formatMessage } = useIntl();
  return (
    <View style={styles.bar} testID="activity-header">
      <CoreText
        type="heading"
        family="body"
        bold
        numberOfLines={1}
        maxFontSizeMultiplier={1}
        accessibilityRole="header"
      >
        {formatMessage(messages.title)}
      </CoreText>
      {HeaderRight && (
        <View style={styles.right} testID="activity-header-right">
          <HeaderRight />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    height: HEIGHT,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: CONTROL_WIDTH + spacing.s0100,
  },
  right: { position: 'absolute', end: spacing.s0100, top: 0, bottom: 0, justifyContent: 'center' },
});
