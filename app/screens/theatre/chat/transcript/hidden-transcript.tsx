import type { ReactNode } from 'react';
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

interface HiddenTranscriptRegionProps {
  chatStore: ChatStore;
  render(unreadCount: number): ReactNode;
}

/** Takes the hidden transcript's room, and renders how many messages the viewer has missed. */
function HiddenTranscriptRegion({ chatStore, render }: HiddenTranscriptRegionProps) {
  const unreadCount = useChatSelector(chatStore, (state) => state.unreadCount);
  return (
    <View testID="chat-hidden-transcript-region" style={stylesOf(useTheme()).region}>
      {render(unreadCount)}
    </View>
  );
}

/** Replaces the transcript while the viewer has hidden it. */
export const HiddenTranscript = ({
  chatStore,
  onShowChat,
}: {
  chatStore: ChatStore;
  onShowChat?(): void;
}) => (
  <HiddenTranscriptRegion
    chatStore={chatStore}
    render={(unreadCount) => <ShowChatButton unreadCount={unreadCount} onShowChat={onShowChat} />}
  />
);

function ShowChatButton({ unreadCount, onShowChat }: { unreadCount: number; onShowChat?(): void }) {
  const theme = useTheme();
  const { formatMessage } = useIntl();
  const styles = stylesOf(theme);
  const badge =
    unreadCount > MAX_SHOWN_COUNT
      ? formatMessage(messages.cappedBadgeCount, { cappedCount: MAX_SHOWN_COUNT })
      : formatMessage(messages.badgeCount, { unreadCount });
  return (
    <View testID="chat-message-list-hidden" style={styles.corner}>
      <View>
        <IconButton
          icon={<IconConversations size={24} fillColor="textOverlayAlt" />}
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
    region: { flex: 1, minHeight: 0 },
    corner: {
      flex: 1,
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
