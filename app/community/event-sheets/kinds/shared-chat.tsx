import { useQuery } from '@apollo/client/react';
import { useIntl } from 'react-intl';
import { Avatar, CoreText, defineMessages } from '#app/components';
import { useSharedChatParticipants } from '#app/moderation/card';
import { orderedActiveSharedChatParticipantIDs, SHARED_CHAT_SESSION_QUERY } from '#app/pubsub';
import { type EventSheetFragment, type EventSheetProps, SheetCountdownBar, SheetRow } from '../contract';

const messages = defineMessages({
  explanation: {
    id: 'SharedChatSheet.explanation',
    defaultMessage: 'These channels are chatting together. Your messages show in all of them.',
  },
  countdown: { id: 'SharedChatSheet.countdown', defaultMessage: 'Shared chat notice time remaining' },
});

function Channels({ channelID }: { channelID: string }) {
  const { data } = useQuery(SHARED_CHAT_SESSION_QUERY, {
    variables: { channelID },
    fetchPolicy: 'cache-and-network',
  });
  const participants = useSharedChatParticipants(orderedActiveSharedChatParticipantIDs(data) ?? []);
  return (participants.data ?? participants.previousData)?.users?.map(
    (user) =>
      user && (
        <SheetRow
          key={user.id}
          start={<Avatar size={40} alt="" userLogin={user.login} src={user.profileImageURL} />}
        >
          <CoreText bold>{user.displayName}</CoreText>
        </SheetRow>
      ),
  );
}

function SharedChatSheet({ event, onClose }: EventSheetProps<'shared-chat'>) {
  const { formatMessage } = useIntl();
  return (
    <>
      <CoreText>{formatMessage(messages.explanation)}</CoreText>
      {/* A channel that joins remounts the list, which reads the session again. */}
      <Channels key={event.payload.newParticipantChannelID} channelID={event.channelId} />
      <SheetCountdownBar
        countdown={event.countdown}
        accessibilityLabel={formatMessage(messages.countdown)}
        onComplete={onClose}
      />
    </>
  );
}

export const sharedChatSheetFragment: EventSheetFragment<'shared-chat'> = { content: SharedChatSheet };
