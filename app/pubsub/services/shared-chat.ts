import { usePubsubTopic } from '../client';
import { sharedChatSession } from '../topics';

export interface SharedChatSessionEvent {
  sessionID: string;
  hostChannelID: string;
  /** The ids of the participating channels, the host's first. */
  participantChannelIDs: string[];
}

export interface SharedChatServiceProps {
  channelId: string;
  onSessionActive(session: SharedChatSessionEvent): void;
  onSessionEnded(sessionID: string): void;
}

export function SharedChatService({ channelId, onSessionActive, onSessionEnded }: SharedChatServiceProps) {
  usePubsubTopic(sharedChatSession(channelId), ({ type, data: { session } }) => {
    const { session_id: sessionID, host_channel_id: hostChannelID } = session;
    if (type === 'session-ended' || session.status === 'ENDED') return onSessionEnded(sessionID);
    const active = session.participants
      .filter(({ status }) => status === 'ACTIVE')
      .map((participant) => participant.channel_id);
    const participantChannelIDs = [
      ...active.filter((id) => id === hostChannelID),
      ...active.filter((id) => id !== hostChannelID),
    ];
    onSessionActive({ sessionID, hostChannelID, participantChannelIDs });
  });
  return null;
}
