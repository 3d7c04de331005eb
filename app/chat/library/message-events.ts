/*
 * Turns one PRIVMSG into exactly one event. A channel points reward takes precedence over a
 * gigantified emote, and both over an ordinary chat message or action, because the first two
 * branches return early. The metadata of an own message reaches just the chat and action events.
 */
import {
  actionText,
  channelName,
  createChatMessage,
  GIGANTIFIED_EMOTE,
  lineText,
  type ParsedIrcLine,
} from '../wire';
import type { ChatMessagePayload, SendMetadata, VMXEventEmitter } from './events';

/** Emits the event of a PRIVMSG. `metadata` marks the viewer's own message. */
export function raiseChatMessage(
  events: VMXEventEmitter,
  line: ParsedIrcLine,
  metadata?: SendMetadata,
): void {
  const { tags, params } = line;
  const channel = channelName(params[0]);
  const text = lineText(line);
  // Null alone means an ordinary message. An action with empty text still counts as one, which is
  // why the code below uses ?? and === null instead of testing for a truthy value.
  const action = actionText(text);
  const message = createChatMessage(line, action ?? text);
  const rewardID = tags.get('custom-reward-id');
  if (rewardID) {
    const animationID = tags.get('animation-id') || undefined;
    events.raise('channelpointsreward', { channel, message, rewardID, animationID }, line);
    return;
  }
  if (tags.get('msg-id') === GIGANTIFIED_EMOTE) {
    events.raise('gigantifiedemote', { channel, message }, line);
    return;
  }
  const payload: ChatMessagePayload = {
    channel,
    message,
    sentByCurrentUser: metadata !== undefined,
    timestamp: message.timestamp,
    type: action === null ? 'message' : 'action',
    additionalMetadata: metadata,
  };
  if (action === null) events.raise('chat', payload, line);
  else events.raise('action', { ...payload, action }, line);
}
