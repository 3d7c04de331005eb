import { memo, useEffect, useState } from 'react';
import { useIntl } from 'react-intl';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { CoreInteractive, CoreText, createThemeStyles, defineMessages, useTheme } from '#app/components';
import { accessibility } from '#app/platform';

export const pausedFooterMessages = defineMessages({
  moreMessagesBelow: { id: 'DOaWMD', defaultMessage: 'More messages below' },
  moreMessagesAvailable: { id: 'QTd56X', defaultMessage: 'More messages available' },
});

export interface ChatPausedFooterProps {
  onPress(): void;
  /** A text for screen readers, announced once when the footer appears. */
  announcement?: string;
  surfaceStyle?: StyleProp<ViewStyle>;
  testID?: string;
}

/** The button over a paused transcript that returns to the newest lines. */
export const ChatPausedFooter = memo(function ChatPausedFooter({
  onPress,
  announcement,
  surfaceStyle,
  testID = 'chat-paused-footer',
}: ChatPausedFooterProps) {
  const styles = stylesOf(useTheme());
  const label = useIntl().formatMessage(pausedFooterMessages.moreMessagesBelow);
  const [firstAnnouncement] = useState(announcement);
  useEffect(() => {
    if (firstAnnouncement) accessibility().announce(firstAnnouncement);
  }, [firstAnnouncement]);
  return (
    <View pointerEvents="box-none" style={styles.anchor} testID={`${testID}-anchor`}>
      <CoreInteractive
        onPress={onPress}
        accessibilityLabel={label}
        testID={testID}
        style={({ pressed }) => [styles.pill, surfaceStyle, pressed && styles.pressed]}
      >
        <CoreText testID={`${testID}-label`}>{label}</CoreText>
      </CoreInteractive>
    </View>
  );
});

const stylesOf = createThemeStyles(({ colors, radii, spacing }) =>
  StyleSheet.create({
    anchor: { position: 'absolute', left: 0, right: 0, bottom: 4, alignItems: 'center' },
    pill: {
      borderRadius: radii.rounded,
      paddingHorizontal: spacing.s0200,
      paddingVertical: spacing.s0100,
      backgroundColor: colors.backgroundFloat,
    },
    pressed: { opacity: 0.8 },
  }),
);
