import { useEffect, useState } from 'react';
import { useShallow } from 'zustand/react/shallow';
import {
  type ChatLineEntry,
  type ChatStore,
  type ChatStoreState,
  isChatMessage,
  mergeByArrival,
  passMessageGate,
  useChatSelector,
} from '#app/chat';
import { clock, toServiceTime } from '#app/platform';
import { isAllowedInCollapsedOneChat } from './collapsed-kinds';
import { createPacer } from './pacer';

/** Enough single lines to fill the collapsed box. */
const MAX_SHOWN_LINES = 6;
/** An empty box starts with the lines sent within this time. */
export const FRESHNESS_MS = 60_000;

function freshLines(chatStore: ChatStore): ChatLineEntry[] {
  const { lines, bridgeLines, getArrival } = chatStore.getState();
  const oldest = toServiceTime(clock().now() - FRESHNESS_MS);
  return mergeByArrival(lines, bridgeLines, getArrival)
    .filter(({ line }) => isAllowedInCollapsedOneChat(line) && line.vmxSentTs >= oldest)
    .slice(-MAX_SHOWN_LINES);
}

/**
 * The line as the store has it now, so that deleting a message or blocking its author also reaches the overlay. A flood can
 * push a line out of the store while it shows here.
 */
function currentLine(shown: ChatLineEntry, state: ChatStoreState): ChatLineEntry | null {
  const hasKey = ({ key }: ChatLineEntry) => key === shown.key;
  const held = state.lines.findLast(hasKey) ?? state.bridgeLines.findLast(hasKey);
  if (held) return held;
  // The gate only knows of messages, but notices can have a text of their author's, too.
  const isCleared = shown.line.vmxSentTs <= state.deletedUntil.everybody;
  return !isCleared && passMessageGate(shown.line, state) === shown.line ? shown : null;
}

/** Calls the listener with each line that is appended to one of the store's lists; a flush can bring several. */
function subscribeArrivals(
  chatStore: ChatStore,
  list: 'lines' | 'bridgeLines',
  listener: (entry: ChatLineEntry) => void,
): () => void {
  // Lines of the history have no arrival, so they never count as new.
  const arrivalOf = (entry?: ChatLineEntry) => (entry && chatStore.getState().getArrival(entry.key)) ?? -1;
  let handled = arrivalOf(chatStore.getState()[list].at(-1));
  return chatStore.subscribe(({ [list]: entries }, before) => {
    if (entries === before[list]) return;
    const arrived = entries.slice(entries.findLastIndex((entry) => arrivalOf(entry) <= handled) + 1);
    handled = Math.max(handled, arrivalOf(arrived.at(-1)));
    arrived.forEach(listener);
  });
}

interface PacingInput {
  /** The chat whose lines to show. Remount the caller for another store. */
  chatStore: ChatStore;
  currentUserLogin: string | undefined;
  isPaused: boolean;
}

/** The lines of the collapsed overlay, oldest first. */
export function useOneChatMessagePacing({
  chatStore,
  currentUserLogin,
  isPaused,
}: PacingInput): ChatLineEntry[] {
  const [shown, setShown] = useState(() => freshLines(chatStore));
  const [pacer] = useState(() =>
    createPacer<ChatLineEntry>((entry) => setShown((last) => [...last.slice(1 - MAX_SHOWN_LINES), entry])),
  );
  useEffect(() => {
    pacer.setPaused(isPaused);
    return () => pacer.setPaused(true);
  }, [pacer, isPaused]);

  // The box can appear before the history has loaded.
  const historyLoaded = useChatSelector(chatStore, (state) => state.historyLoaded);
  useEffect(() => {
    if (historyLoaded && !isPaused) setShown((last) => (last.length > 0 ? last : freshLines(chatStore)));
  }, [chatStore, historyLoaded, isPaused]);

  useEffect(() => {
    function offer(entry: ChatLineEntry): void {
      const { line } = entry;
      if (!isAllowedInCollapsedOneChat(line)) return;
      pacer.offer(entry, isChatMessage(line) && line.user === currentUserLogin);
    }
    const stops = [
      subscribeArrivals(chatStore, 'lines', offer),
      subscribeArrivals(chatStore, 'bridgeLines', offer),
    ];
    return () => {
      for (const stop of stops) stop();
    };
  }, [chatStore, pacer, currentUserLogin]);

  return useChatSelector(
    chatStore,
    useShallow((state) => shown.flatMap((entry) => currentLine(entry, state) ?? [])),
  );
}
