import { type ChatMessageIdUpdate, createHandlers } from '../connection';
import type { ChatModerationEvent, ChatReply, ChatRoomState } from '../events';
import type { LibraryChatMessage, ParsedIrcLine, UserNoticePayloads } from '../wire';

/** Metadata attached to the local echo of an own message. */
export interface SendMetadata {
  clientNonce: string;
  reply?: ChatReply;
}

export interface ChatMessagePayload {
  channel: string;
  message: LibraryChatMessage;
  sentByCurrentUser: boolean;
  timestamp: number;
  type: 'message' | 'action';
  additionalMetadata?: SendMetadata;
}

/** The library's event payloads, by event name. Each kind of USERNOTICE adds one event. */
export interface LibraryEvents extends UserNoticePayloads {
  connected: { address: string; port: number; timestampCreated: number; timestampJoined: number };
  disconnected: { reason: string };
  reconnecting: { reason: string };
  reconnected: { attempts: number; reason: string };
  reconnectfailed: { reason: string };
  joined: { channel: string };
  parted: { channel: string };
  chat: ChatMessagePayload;
  action: ChatMessagePayload & { action?: string };
  gigantifiedemote: { channel: string; message: LibraryChatMessage };
  channelpointsreward: {
    channel: string;
    message: LibraryChatMessage;
    rewardID: string;
    animationID?: string;
  };
  /** The server has accepted an own message and assigned its id. */
  messageidupdate: ChatMessageIdUpdate;
  timingack: { nonce: string };
  clearchat: ChatModerationEvent;
  clearmsg: ChatModerationEvent;
  ban: ChatModerationEvent;
  timeout: ChatModerationEvent;
  roomstate: { channel: string; state: Required<Omit<ChatRoomState, 'channel'>> };
  notice: { line: ParsedIrcLine };
}

export type LibraryEvent = keyof LibraryEvents;

/** `line` is what the event was read from; the client's own events have none. */
export type LibraryHandler<Event extends LibraryEvent> = (
  payload: LibraryEvents[Event],
  line?: ParsedIrcLine,
) => void;

export interface VMXEventEmitter {
  subscribe<Event extends LibraryEvent>(event: Event, handler: LibraryHandler<Event>): () => void;
  /** Calls the event's handlers synchronously. */
  raise<Event extends LibraryEvent>(event: Event, payload: LibraryEvents[Event], line?: ParsedIrcLine): void;
}

export function createVMXEventEmitter(): VMXEventEmitter {
  const handlers = new Map<
    LibraryEvent,
    ReturnType<typeof createHandlers<[payload: never, line?: ParsedIrcLine]>>
  >();
  return {
    subscribe(event, handler) {
      const subscribed = handlers.get(event) ?? createHandlers();
      handlers.set(event, subscribed);
      return subscribed.on(handler);
    },
    raise(event, payload, line) {
      handlers.get(event)?.call(payload as never, line);
    },
  };
}
