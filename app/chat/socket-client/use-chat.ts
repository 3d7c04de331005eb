/*
 * Gives a React component the recent lines and messages of one channel through a VmxClient of its
 * own. The effect creates and connects the client, a line reader types what it emits, and the
 * results go into state keyed by channel, login, token and guest, so a switch starts with empty
 * lists. Changing one of these options closes the old client and opens another.
 */
import { useCallback, useEffect, useRef, useState } from 'react';
import { useKeyedState } from '#app/platform';
import type { ChatSocketFactory, ChatSocketMessage } from '../connection';
import type { ChatEvent, ChatLineEntry, ChatRoomState } from '../events';
import { MAX_MESSAGES } from '../util';
import {
  lineBase,
  type ParsedIrcLine,
  parseChatEventFromParsed,
  parseRoomState,
  roomStateModeChanges,
} from '../wire';
import { VmxClient } from './vmx-client';

export interface UseChatOptions {
  token?: string;
  login?: string;
  socketFactory?: ChatSocketFactory;
  guestId?: number;
}

/**
 * Keeps the last MAX_MESSAGES - 1 items and adds the new one: with a limit of 200, slice(-199)
 * plus one makes 200. A shorter list is kept whole. The limit must be above 1, since slice(0)
 * would drop nothing.
 */
const append = <Item>(items: readonly Item[], item: Item): readonly Item[] => [
  ...items.slice(1 - MAX_MESSAGES),
  item,
];

const NO_LINES: readonly ChatLineEntry[] = [];
const NO_MESSAGES: readonly ChatSocketMessage[] = [];

/** Types the lines of one connection. Room states become lines only where they change something. */
function createLineReader() {
  let roomState: ChatRoomState | null = null;
  return (line: ParsedIrcLine): ChatEvent[] => {
    const next = parseRoomState(line);
    if (next) {
      // Compared with the state before the merge. The merge then keeps the modes that a partial
      // update doesn't mention.
      const changes = roomStateModeChanges(roomState, next, lineBase(line));
      roomState = { ...roomState, ...next };
      return changes;
    }
    const event = parseChatEventFromParsed(line);
    return event ? [event] : [];
  };
}

/** A channel's chat for one component, with a connection of its own. Screens of a theatre share a chat store. */
export function useChat(channel: string, options: UseChatOptions = {}) {
  const { token, login, socketFactory, guestId } = options;
  // JSON keeps the parts apart: channel "orla" with guest 234 and "orla2" with guest 34 would both
  // join to "orla234". The socket factory is a function and can't be part of the key.
  const key = JSON.stringify([channel, token, login, guestId]);
  const [lines, setLines] = useKeyedState(key, NO_LINES);
  const [messages, setMessages] = useKeyedState(key, NO_MESSAGES);
  const [connected, setConnected] = useState(false);
  const current = useRef<VmxClient | null>(null);

  // The factory is a dependency too, so callers must pass a stable one; a function created during
  // render would reconnect on each render.
  useEffect(() => {
    const client = new VmxClient({ channel, token, login, socketFactory, guestId });
    const read = createLineReader();
    let nextSequence = 0;
    const subscriptions = [
      client.onLine((parsed) => {
        for (const line of read(parsed)) {
          // Built outside the state updater, which React may run twice, so the sequence number
          // advances once per line.
          const entry = { key: line.id || `seq-${nextSequence++}`, line };
          setLines((before) => append(before, entry));
        }
      }),
      client.onMessage((message) => setMessages((before) => append(before, message))),
      client.onOpen(() => setConnected(true)),
      client.onClose(() => setConnected(false)),
    ];
    current.current = client;
    client.connect();
    return () => {
      // Unsubscribing first keeps the old client's close from reaching the state, which is why
      // connected is reset by hand below.
      for (const unsubscribe of subscriptions) unsubscribe();
      client.disconnect();
      setConnected(false);
      if (current.current === client) current.current = null;
    };
  }, [channel, token, login, socketFactory, guestId, setLines, setMessages]);

  // Reads the client from the ref when called, so the function keeps its identity across
  // reconnects. Without a client it does nothing.
  const send = useCallback((text: string) => void current.current?.send(text), []);
  return { lines, messages, send, connected };
}
