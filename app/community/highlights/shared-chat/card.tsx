import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { Avatar, CoreText, defineMessages, IconSharedChatFilled, spacing } from '#app/components';
import { useSharedChatParticipants } from '#app/moderation/card';
import type { SharedChatSessionEvent } from '#app/pubsub';
import { NoticeActions, NoticeCard } from '../notice';
import type { HighlightRendererProps } from '../registry';

const messages = defineMessages({
  title: { id: 'SharedChatHighlight.title', defaultMessage: 'Shared Chat started' },
  count: {
    id: 'SharedChatHighlight.count',
    defaultMessage:
      '{count, plural, one {# channel is in this chat} other {# channels are chatting together}}',
  },
  explanation: {
    id: 'SharedChatHighlight.explanation',
    defaultMessage: 'Your messages show in all of these channels, and theirs show here.',
  },
});

export function SharedChatHighlightRenderer(card: HighlightRendererProps<SharedChatSessionEvent>) {
  const ids = card.highlight.event.payload.participantChannelIDs;
  const { formatMessage } = useIntl();
  const channels = useSharedChatParticipants(ids).data?.users?.filter((user) => user !== null) ?? [];
  return (
    <NoticeCard
      card={card}
      picture={<IconSharedChatFilled size={24} fillColor="textLink" />}
      title={formatMessage(messages.title)}
      subtitle={formatMessage(messages.count, { count: ids.length })}
      testID="highlight-shared-chat"
    >
      <NoticeActions>
        {channels.map(({ id, login, displayName, profileImageURL }) => (
          <View key={id} style={styles.channel}>
            <Avatar size={24} alt="" userLogin={login} src={profileImageURL} />
            <CoreText bold>{displayName}</CoreText>
          </View>
        ))}
      </NoticeActions>
      <CoreText color="alt-2">{formatMessage(messages.explanation)}</CoreText>
    </NoticeCard>
  );
}

const styles = StyleSheet.create({
  channel: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0050 },
});
