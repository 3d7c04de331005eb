/*
 * Draws the status lines about the chat itself: connected, disconnected, reconnecting and cleared,
 * plus the separator before live messages. The status lines each pass one translated sentence to
 * `StatusSentence`. The sentences that describe the connection come from exported functions that
 * take `intl` as an argument, so code outside these components can produce the same wording. The
 * separator has its own themed layout instead.
 */
import { type IntlShape, useIntl } from 'react-intl';
import { StyleSheet, Text, View } from 'react-native';
import { createThemeStyles, defineMessages, MAX_FONT_SIZE_MULTIPLIER, useTheme } from '#app/components';
import type { LineOf, LineRenderers } from '../line-renderers';
import { StatusSentence } from '../shells/status-line';

const messages = defineMessages({
  welcomeTo: { id: 'ChatConnection.welcomeTo', defaultMessage: "Welcome to {channelLogin}''s chat room!" },
  welcome: { id: 'ChatConnection.welcome', defaultMessage: 'Welcome to the chat room!' },
  cutOff: {
    id: 'ChatConnection.cutOff',
    defaultMessage: 'You have been disconnected from chat for the following reason: {reason}',
  },
  failed: {
    id: 'ChatConnection.failed',
    defaultMessage: 'Sorry, we were unable to connect to chat. Attempting to reconnect...',
  },
  reconnecting: { id: 'ChatConnection.reconnecting', defaultMessage: 'Reconnecting to chat...' },
  cleared: { id: 'ChatConnection.cleared', defaultMessage: 'Chat was cleared by a moderator' },
  // Messages below this are new.
  live: { id: 'ChatConnection.live', defaultMessage: 'New' },
  liveHint: {
    id: 'ChatConnection.liveHint',
    defaultMessage: 'Chat messages above were sent in the past hour',
  },
});

/**
 * An empty login is treated like a missing one and gives the general welcome, so the sentence
 * never has a gap where the name belongs.
 */
export const chatConnectedMessage = (intl: IntlShape, channelLogin: string | undefined): string =>
  channelLogin
    ? intl.formatMessage(messages.welcomeTo, { channelLogin })
    : intl.formatMessage(messages.welcome);

/**
 * The reason selects the meaning as well as the wording: with one, the user is told of being cut
 * off; without one, or with an empty one, that connecting failed and is being tried again.
 */
export const chatDisconnectedMessage = (intl: IntlShape, reason: string | undefined): string =>
  reason ? intl.formatMessage(messages.cutOff, { reason }) : intl.formatMessage(messages.failed);

export const chatReconnectingMessage = (intl: IntlShape): string => intl.formatMessage(messages.reconnecting);

export const ChatConnectedLine = ({ event }: { event: LineOf<'chatconnected'> }) => (
  <StatusSentence text={chatConnectedMessage(useIntl(), event.channelLogin)} testID="chat-connected-line" />
);
export const ChatDisconnectedLine = ({ event }: { event: LineOf<'chatdisconnected'> }) => (
  <StatusSentence text={chatDisconnectedMessage(useIntl(), event.reason)} testID="chat-disconnected-line" />
);
export const ChatReconnectingLine = () => (
  <StatusSentence text={chatReconnectingMessage(useIntl())} testID="chat-reconnecting-line" />
);
export const ChatClearedLine = () => (
  <StatusSentence text={useIntl().formatMessage(messages.cleared)} testID="chat-cleared-line" />
);

/**
 * The rule grows to fill the width that the label leaves free, so the label ends up at the end of
 * the row. Both take the same theme colour and read as one mark.
 */
const stylesOf = createThemeStyles(({ borderWidth, colors, fontFamily, fontSize, spacing }) =>
  StyleSheet.create({
    row: {
      width: '100%',
      flexDirection: 'row',
      alignItems: 'center',
      paddingVertical: spacing.s0050,
      paddingHorizontal: spacing.s0200,
    },
    rule: {
      flexGrow: 1,
      borderTopWidth: borderWidth.default,
      borderTopColor: colors.textLive,
      marginEnd: spacing.s0050,
    },
    label: { color: colors.textLive, fontFamily: fontFamily.bodyRegular, fontSize: fontSize.base },
  }),
);

/** Separates the loaded history from the live messages. */
export function LiveSeparatorLine() {
  // The visible label is one short word. The hint tells screen-reader users what it separates,
  // which others see from its place in the list.
  const intl = useIntl();
  const styles = stylesOf(useTheme());
  return (
    <View style={styles.row} testID="chat-live-separator-line">
      <View style={styles.rule} testID="chat-live-separator-rule" />
      <Text
        style={styles.label}
        maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}
        accessibilityHint={intl.formatMessage(messages.liveHint)}
      >
        {intl.formatMessage(messages.live)}
      </Text>
    </View>
  );
}

export const connectionLines = {
  chatconnected: (event) => <ChatConnectedLine event={event} />,
  chatdisconnected: (event) => <ChatDisconnectedLine event={event} />,
  chatreconnecting: () => <ChatReconnectingLine />,
  chatcleared: () => <ChatClearedLine />,
  // This event, like the reconnecting and cleared ones, carries nothing that the line shows, so
  // the renderer ignores its arguments.
  liveseparator: () => <LiveSeparatorLine />,
} satisfies LineRenderers;
