import { useLayoutEffect } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { type ChatStore, useChatSelector } from '#app/chat';
import {
  CoreText,
  createThemeStyles,
  defineMessages,
  IconButton,
  IconConversations,
  useTheme,
} from '#app/components';

const MAX_SHOWN_COUNT = 99;

const messages = defineMessages({
  showChat: { id: 'ChatTranscript.show', defaultMessage: 'Show Chat' },
  unreadMessages: {
    id: 'ChatTranscript.unread',
    defaultMessage: '{unreadCount, plural, one {# unread message} other {# unread messages}}',
  },
  badgeCount: {
    id: 'ChatTranscript.count',
    defaultMessage: '{unreadCount, plural, one {#} other {#}}',
  },
  cappedBadgeCount: {
    id: 'ChatTranscript.cappedCount',
    defaultMessage: '{cappedCount}+',
  },
});

/** While it is mounted the store counts what the viewer misses. */
function useUnreadCount(chatStore: ChatStore): number {
  useLayoutEffect(() => {
    chatStore.getState().setChatHidden(true);
    return () => chatStore.getState().setChatHidden(false);
  }, [chatStore]);
  return useChatSelector(chatStore, ({ unreadCount }) => unreadCount);
}

/** Replaces the transcript while the viewer has hidden it. */
export function HiddenTranscript({ chatStore, onShowChat }: { chatStore: ChatStore; onShowChat?(): void }) {
  const theme = useTheme();
  const { formatMessage } = useIntl();
  const unreadCount = useUnreadCount(chatStore);
  const styles = stylesOf(theme);
  const badge =
    unreadCount > MAX_SHOWN_COUNT
      ? formatMessage(messages.cappedBadgeCount, { cappedCount: MAX_SHOWN_COUNT })
      : formatMessage(messages.badgeCount, { unreadCount });
  return (
    <View testID="chat-message-list-hidden" style={styles.region}>
      <View>
        <IconButton
          icon={<IconConversations size={24} fillColor={theme.colors.textAlt} />}
          variant="overlay"
          accessibilityLabel={formatMessage(messages.showChat)}
          onPress={onShowChat}
          testID="chat-show-chat-button"
        />
        {unreadCount > 0 && (
          <View
            testID="chat-show-chat-unread-badge"
            pointerEvents="none"
            accessible
            accessibilityRole="text"
            accessibilityLabel={formatMessage(messages.unreadMessages, { unreadCount })}
            style={styles.badge}
          >
            <CoreText type="caption" color="overlay" bold testID="chat-show-chat-unread-badge-label">
              {badge}
            </CoreText>
          </View>
        )}
      </View>
    </View>
  );
}

const stylesOf = createThemeStyles(({ colors, radii, spacing }) =>
  StyleSheet.create({
    region: {
      flex: 1,
      minHeight: 0,
      alignItems: 'flex-end',
      justifyContent: 'flex-end',
      padding: spacing.s2,
    },
    badge: {
      position: 'absolute',
      top: -spacing.s1,
      right: -spacing.s1,
      minWidth: spacing.s3,
      minHeight: spacing.s3,
      paddingHorizontal: spacing.s05,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: radii.rounded,
      backgroundColor: colors.fillBrand,
    },
  }),
);
