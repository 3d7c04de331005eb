/*
 * Reads a shared chat session from a query, decides what its announcement is about, and builds the
 * bar record. The decision compares two participant lists, so the caller has to keep the previous
 * one and pass the outcome to toSharedChatInput.
 */
import type { DocumentType } from '#app/graphql';
import { parseTime } from '#app/platform';
import {
  orderedActiveSharedChatParticipantIDs,
  type SHARED_CHAT_SESSION_QUERY,
  type SharedChatSessionEvent,
  sharedChatKey,
} from '#app/pubsub';
import type { EventsBarInput, SharedChatPayload } from '../store';
import { announceAlignedCountdown, commonFields, type EventsBarInputContext } from './context';

export interface SharedChatSessionInfo extends SharedChatSessionEvent {
  /** When the session began. Only the query returns it. */
  createdAtMs?: number;
}

export function sharedChatSessionFromQuery(
  data: DocumentType<typeof SHARED_CHAT_SESSION_QUERY>,
): SharedChatSessionInfo | null {
  const session = data.sharedChatSession;
  const participantChannelIDs = orderedActiveSharedChatParticipantIDs(data);
  // No session, no host or no participant list all count as no session.
  if (!session?.host || !participantChannelIDs) return null;
  return {
    sessionID: session.id,
    hostChannelID: session.host.id,
    participantChannelIDs,
    createdAtMs: parseTime(session.createdAt) ?? undefined,
  };
}

/** "newParticipant" when exactly one other channel has joined a session that was known before. */
export function classifySharedChatSession(
  previousIds: readonly string[],
  currentIds: readonly string[],
  ownChannelId: string,
): SharedChatPayload {
  // From [a, b] to [a, b, c], seen from a, c is the newcomer. Two additions at once, or a list
  // that only shrinks, give "start".
  const [added, ...more] = currentIds.filter((id) => !previousIds.includes(id));
  // An empty previous list means that nothing was known yet, so even a single id in the current
  // list is no newcomer.
  return previousIds.length > 0 && added && added !== ownChannelId && more.length === 0
    ? { sessionType: 'newParticipant', newParticipantChannelID: added }
    : { sessionType: 'start' };
}

export const toSharedChatInput = (
  session: SharedChatSessionInfo,
  classification: SharedChatPayload,
  context: EventsBarInputContext,
): EventsBarInput<'shared-chat'> => ({
  ...commonFields(context),
  id: sharedChatKey(session.sessionID),
  type: 'shared-chat',
  payload: classification,
  createdAtMs: session.createdAtMs,
  countdown: announceAlignedCountdown('shared-chat', context),
});
