/*
 * Turns each library event into at most one chat line or one state callback on the sink. Chat-like
 * events run through translate, which hands the raw message to onMessage before the line is built,
 * and say then drops null results. Moderation and room state bypass the lines, while user notices
 * pick their id, time and system text by whether the frame is simulated.
 */
import type { ChatEvent, ChatLineBase, ChatModerationEvent, ChatRoomState } from '../events';
import type { ChatMessagePayload, VMXEventEmitter } from '../library';
import {
  type LibraryChatMessage,
  lineBase,
  parseNoticeLine,
  textTag,
  userNoticeEvents,
  userNoticeLine,
} from '../wire';
import { translateChatMessage } from './translate-chat-message';

export interface LineSink {
  isGifRenderingEnabled: boolean;
  now(): number;
  /** True while the frames being handled are simulated rather than received. */
  isInjecting(): boolean;
  onLine(line: ChatEvent): void;
  onMessage(message: LibraryChatMessage): void;
  onModeration(event: ChatModerationEvent): void;
  onRoomState(state: ChatRoomState): void;
}

/** Translates the library's events into the lines and callbacks of a chat store. */
export function subscribeLines(events: VMXEventEmitter, sink: LineSink): void {
  const say = (line: ChatEvent | null) => {
    if (line) sink.onLine(line);
  };
  // onMessage runs even when the translation yields null, as for an empty username. The GIF flag
  // is read per message, so a change applies from the next one.
  const translate = (payload: ChatMessagePayload, isAction = false) => {
    sink.onMessage(payload.message);
    return translateChatMessage(payload, isAction, sink.isGifRenderingEnabled);
  };
  // With sentByCurrentUser false, translation clears the nonce and adds no local reply mention.
  const plain = (channel: string, message: LibraryChatMessage): ChatMessagePayload => ({
    channel,
    message,
    sentByCurrentUser: false,
    timestamp: message.timestamp,
    type: 'message',
  });

  events.subscribe('chat', (payload) => say(translate(payload)));
  events.subscribe('action', (payload) => say(translate(payload, true)));
  events.subscribe('gigantifiedemote', ({ channel, message }) => {
    // The copy is made only for a real line; null passes through and say ignores it.
    const line = translate(plain(channel, message));
    say(line && { ...line, gigantifiedEmote: true });
  });
  events.subscribe('channelpointsreward', ({ channel, message, rewardID, animationID }) => {
    const line = translate(plain(channel, message));
    say(line && { ...line, type: 'channelpointsreward', rewardId: rewardID, animationId: animationID });
  });
  events.subscribe('notice', ({ line }) => say(parseNoticeLine(line)));
  events.subscribe('roomstate', ({ channel, state }) => sink.onRoomState({ channel, ...state }));
  for (const event of ['clearchat', 'clearmsg', 'ban', 'timeout'] as const) {
    events.subscribe(event, (moderation) => sink.onModeration(moderation));
  }
  for (const event of userNoticeEvents) {
    events.subscribe(event, (payload, line) => {
      // Simulated frames keep their own id and time; socket frames get the arrival time.
      const isTold = line !== undefined && sink.isInjecting();
      const sourceRoomID = line && lineBase(line).sourceRoomID;
      // The empty id marks a line without a server id. A simulated raid uses this base too, yet
      // keeps its system-msg text.
      const local: ChatLineBase = { id: '', vmxSentTs: sink.now(), channel: payload.channel, sourceRoomID };
      const base = isTold && event !== 'raid' ? lineBase(line) : local;
      say(
        userNoticeLine(event, payload, {
          base,
          systemMessage: isTold ? textTag(line.tags, 'system-msg') : '',
        }),
      );
    });
  }
}
