/*
 * Renders the title of the chat column, with other wording while the chat is shared. It takes that
 * fact as a prop and queries nothing itself.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, createThemeStyles, defineMessages, spacing, useTheme } from '#app/components';

const messages = defineMessages({
  chat: { id: 'ChatColumnHeader.chat', defaultMessage: 'CHAT' },
  sharedChat: { id: 'ChatColumnHeader.sharedChat', defaultMessage: 'SHARED CHAT' },
});

/**
 * `flexShrink` with a `minWidth` of 0 lets the label give way when buttons share its row; the text
 * may then wrap to a second line.
 */
const stylesOf = createThemeStyles(({ colors }) =>
  StyleSheet.create({
    header: {
      flexShrink: 1,
      minWidth: 0,
      paddingStart: 6,
      paddingEnd: spacing.s0200,
      paddingVertical: spacing.s0100,
      backgroundColor: colors.backgroundBody,
    },
  }),
);

/** The label above the chat column, in landscape. */
export function ChatColumnHeader({ sharedChat = false }: { sharedChat?: boolean }) {
  const { formatMessage } = useIntl();
  return (
    <View style={stylesOf(useTheme()).header} testID="chat-column-header">
      <CoreText bold color="base" numberOfLines={2} accessibilityRole="header">
        {formatMessage(sharedChat ? messages.sharedChat : messages.chat)}
      </CoreText>
    </View>
  );
}
