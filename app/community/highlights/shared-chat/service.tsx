import { useRef } from 'react';
import { SharedChatService, type SharedChatSessionEvent, sharedChatKey } from '#app/pubsub';
import { useViewIds } from '../../kernel';
import type { HighlightServiceProps } from '../registry';
import {
  CommunityHighlightEventType,
  lasting,
  pushHighlight,
  removeHighlight,
  useHighlightDispatch,
} from '../store';

export const SHARED_CHAT_SECONDS = 15;

/** Announces a shared chat when it starts, and again when a channel joins. */
export function SharedChatHighlightService({ channelId }: HighlightServiceProps) {
  const dispatch = useHighlightDispatch();
  const nextViewId = useViewIds();
  const last = useRef<SharedChatSessionEvent>(undefined);

  function onSessionActive(session: SharedChatSessionEvent) {
    const { sessionID, participantChannelIDs: ids } = session;
    const known = last.current?.sessionID === sessionID ? last.current.participantChannelIDs : [];
    // A session has started once the first guest accepts. Before that, the host is its only participant.
    if (ids.length < 2 || !ids.includes(channelId)) return onSessionEnded(sessionID);
    last.current = session;
    if (ids.every((id) => known.includes(id))) return;
    const event = { type: CommunityHighlightEventType.SharedChat, payload: session };
    const lifetime = lasting(SHARED_CHAT_SECONDS);
    dispatch(pushHighlight(event, sharedChatKey(sessionID), nextViewId('shared-chat-view'), false, lifetime));
  }

  function onSessionEnded(sessionID = last.current?.sessionID) {
    if (!sessionID) return;
    if (last.current?.sessionID === sessionID) last.current = undefined;
    dispatch(removeHighlight(sharedChatKey(sessionID)));
  }

  return (
    <SharedChatService
      channelId={channelId}
      onSessionActive={onSessionActive}
      onSessionEnded={onSessionEnded}
    />
  );
}
