import { useApolloClient } from '@apollo/client/react';
import { useEffect, useRef } from 'react';
import { type ChatLineEntry, type ChatStore, useChatSelector } from '#app/chat';
import { toMessageLine, toThreadMessage } from '#app/chat-lines/thread';
import { ALLOWS_FAILED_ENTRIES, type DocumentType, graphql } from '#app/graphql';
import { hostTheatrePreload } from '#app/host';
import { clock, type FactRead, useFactRead, useTrack } from '#app/platform';
import {
  parsePreloadedChatHistory,
  usePreloadedTheatre,
  usePreloadReceivedAt,
} from '#app/theatre-session/entry';
import { useGifChatSupported } from './use-theatre-chat-store';

export const CHAT_HISTORY_QUERY = graphql(`
  query ChatHistory($channelLogin: String!, $channelID: ID) {
    user(login: $channelLogin) {
      id
      recentChatMessages {
        ...RememberedChatMessageFragment
      }
    }
  }
`);

type History = DocumentType<typeof CHAT_HISTORY_QUERY>;

const MAX_PRELOAD_AGE_MS = 60_000;
/** How long the host may take. It may never learn that its request is lost. */
const PRELOAD_LIMIT_MS = 10_000;

/** Converts chat history, from the service or the host, into lines, oldest first. */
export function toHistoryLines(
  history: History | null | undefined,
  channelLogin: string,
  isGifRenderingEnabled: boolean,
): ChatLineEntry[] {
  const messages = history?.user?.recentChatMessages;
  if (!Array.isArray(messages)) return [];
  return messages.flatMap((node) => {
    const message = node?.id && !node.deletedAt ? toThreadMessage(node) : null;
    if (!message) return [];
    const line = toMessageLine(message, channelLogin.toLowerCase());
    const gif = isGifRenderingEnabled ? line.gif : undefined;
    return { key: message.id, line: { ...line, gif, isHistorical: true as const } };
  });
}

export interface ChatHistoryOptions {
  chatStore: ChatStore;
  channelLogin: string;
  channelID?: string | null;
  isLoggedIn: boolean;
  /** Whether the viewer's block list has loaded. */
  blockedGateReady?: boolean;
}

/** Reads the recent messages from the service, and again after a failure. `onLines` gets them as lines. */
function useHistoryRead(
  { channelLogin, channelID }: ChatHistoryOptions,
  onLines: (lines: readonly ChatLineEntry[]) => void,
): FactRead {
  const client = useApolloClient();
  const isGifRenderingEnabled = useGifChatSupported();
  return useFactRead(
    () =>
      client.query({
        query: CHAT_HISTORY_QUERY,
        variables: { channelLogin, channelID },
        fetchPolicy: 'network-only',
        context: ALLOWS_FAILED_ENTRIES,
      }),
    ({ data }) => onLines(toHistoryLines(data, channelLogin, isGifRenderingEnabled)),
  );
}

/**
 * Prepends the recent messages, once for each chat: those that the host has loaded ahead. Without a network it has none, so
 * the service is asked then.
 */
function useSeedChatHistoryFromPreload(options: ChatHistoryOptions): void {
  const { chatStore, channelLogin, isLoggedIn, blockedGateReady = true } = options;
  const { prependHistory } = chatStore.getState();
  const read = useHistoryRead(options, prependHistory);
  const preloaded = usePreloadedTheatre();
  const preloadedAt = usePreloadReceivedAt();
  const isGifRenderingEnabled = useGifChatSupported();
  useEffect(() => {
    if (chatStore.getState().historyLoaded || !isLoggedIn || !blockedGateReady) return;
    let isCurrent = true;
    const seed = (payload?: unknown) => {
      if (!isCurrent) return;
      const history = parsePreloadedChatHistory(payload) as History | null;
      if (history) prependHistory(toHistoryLines(history, channelLogin, isGifRenderingEnabled));
      else read.start();
    };
    // Viewers may log in long after the theatre has opened.
    const isRecent = clock().now() - preloadedAt < MAX_PRELOAD_AGE_MS;
    if (preloaded && isRecent) seed(preloaded);
    else {
      const limit = clock().setTimeout(seed, PRELOAD_LIMIT_MS);
      hostTheatrePreload
        .awaitPreload(channelLogin)
        .then(seed, () => seed())
        .finally(() => clock().clearTimeout(limit));
    }
    return () => {
      isCurrent = false;
      read.stop();
    };
  }, [
    chatStore,
    channelLogin,
    isLoggedIn,
    blockedGateReady,
    prependHistory,
    read,
    preloaded,
    preloadedAt,
    isGifRenderingEnabled,
  ]);
}

/** Fills the gap that a ban left as soon as the viewer may read again. */
function useChatUnbanHistoryBackfill(options: ChatHistoryOptions): void {
  const { chatStore, isLoggedIn } = options;
  const read = useHistoryRead(options, chatStore.getState().backfillHistory);
  const suspended = useChatSelector(chatStore, (state) => state.suspended);
  const suspendedStore = useRef<ChatStore | null>(null);
  useEffect(() => {
    const isResumed = suspendedStore.current === chatStore && !suspended;
    suspendedStore.current = suspended ? chatStore : null;
    if (!isResumed || !isLoggedIn) return;
    read.start();
    return () => void read.stop();
  }, [chatStore, suspended, isLoggedIn, read]);
}

/** Asks whether an own message was sent after all, while chat is connected: its response and its copy can be lost together. */
function useConfirmSent(options: ChatHistoryOptions): void {
  const { chatStore } = options;
  const read = useHistoryRead(options, chatStore.getState().confirmSent);
  const isDue = useChatSelector(chatStore, (state) => state.connected && state.isSendInDoubt);
  useEffect(() => {
    if (!isDue) return;
    read.start();
    return () => void read.stop();
  }, [isDue, read]);
}

/** Tracks, once per channel, that history was loaded. */
export function useTrackChatHistoryLoaded({
  chatStore,
  channelID,
}: Pick<ChatHistoryOptions, 'chatStore' | 'channelID'>): void {
  const track = useTrack();
  const count = useChatSelector(chatStore, (state) => (state.historyLoaded ? state.historyMessageCount : 0));
  const reportedFor = useRef<string | null>(null);
  useEffect(() => {
    if (count === 0 || !channelID || reportedFor.current === channelID) return;
    reportedFor.current = channelID;
    track('chat_history_client_load', { channel_id: channelID, message_count: count });
  }, [track, count, channelID]);
}

/** Loads the recent messages on join, the missed ones after a ban, and what came of the viewer's own. */
export function useChatHistory(options: ChatHistoryOptions): void {
  useSeedChatHistoryFromPreload(options);
  useChatUnbanHistoryBackfill(options);
  useConfirmSent(options);
  useTrackChatHistoryLoaded(options);
}
