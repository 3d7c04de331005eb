import { useApolloClient } from '@apollo/client/react';
import { useEffect, useRef } from 'react';
import { type ChatLineEntry, type ChatStore, useChatSelector } from '#app/chat';
import { toMessageLine, toThreadMessage } from '#app/chat-lines/thread';
import { type DocumentType, graphql } from '#app/graphql';
import { hostTheatrePreload } from '#app/host';
import { noop, usePlatformOrNull } from '#app/platform';
import { parsePreloadedChatHistory, usePreloadedTheatre } from '#app/theatre-session/entry';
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

/** Prepends the host's preloaded history, once for each channel that the theatre shows. */
export function useSeedChatHistoryFromPreload({
  channelLogin,
  isLoggedIn,
  blockedGateReady = true,
  prependHistory,
}: Omit<ChatHistoryOptions, 'chatStore' | 'channelID'> & {
  prependHistory(entries: readonly ChatLineEntry[]): void;
}): void {
  const preloaded = usePreloadedTheatre();
  const isGifRenderingEnabled = useGifChatSupported();
  const seededFor = useRef('');
  useEffect(() => {
    if (seededFor.current === channelLogin || !isLoggedIn || !blockedGateReady) return;
    const seed = (payload: unknown) => {
      seededFor.current = channelLogin;
      const history = parsePreloadedChatHistory(payload) as History | null;
      const lines = toHistoryLines(history, channelLogin, isGifRenderingEnabled);
      if (lines.length > 0) prependHistory(lines);
    };
    if (preloaded) return seed(preloaded);
    let isCurrent = true;
    hostTheatrePreload.awaitPreload(channelLogin).then((payload) => {
      if (isCurrent) seed(payload);
    }, noop);
    return () => {
      isCurrent = false;
    };
  }, [preloaded, isLoggedIn, blockedGateReady, channelLogin, prependHistory, isGifRenderingEnabled]);
}

/** Fills the gap that a ban left as soon as the viewer may read again. */
function useChatUnbanHistoryBackfill({
  chatStore,
  channelLogin,
  channelID,
  isLoggedIn,
}: Omit<ChatHistoryOptions, 'blockedGateReady'>): void {
  const client = useApolloClient();
  const isGifRenderingEnabled = useGifChatSupported();
  const suspended = useChatSelector(chatStore, (state) => state.suspended);
  const suspendedStore = useRef<ChatStore | null>(null);
  useEffect(() => {
    const isResumed = suspendedStore.current === chatStore && !suspended;
    suspendedStore.current = suspended ? chatStore : null;
    if (!isResumed || !isLoggedIn || channelLogin === '') return;
    let isCurrent = true;
    client
      .query({
        query: CHAT_HISTORY_QUERY,
        variables: { channelLogin, channelID },
        fetchPolicy: 'network-only',
      })
      .then(({ data }) => {
        const lines = toHistoryLines(data, channelLogin, isGifRenderingEnabled);
        if (isCurrent && lines.length > 0) chatStore.getState().backfillHistory(lines);
      })
      .catch(noop);
    return () => {
      isCurrent = false;
    };
  }, [client, chatStore, suspended, channelLogin, channelID, isLoggedIn, isGifRenderingEnabled]);
}

/** Tracks, once per channel, that history was loaded. */
export function useTrackChatHistoryLoaded({
  chatStore,
  channelID,
}: Pick<ChatHistoryOptions, 'chatStore' | 'channelID'>): void {
  const analytics = usePlatformOrNull()?.analytics;
  const count = useChatSelector(chatStore, (state) => (state.historyLoaded ? state.historyMessageCount : 0));
  const reportedFor = useRef<string | null>(null);
  useEffect(() => {
    if (count === 0 || !channelID || reportedFor.current === channelID) return;
    reportedFor.current = channelID;
    analytics?.track('chat_history_client_load', { channel_id: channelID, message_count: count });
  }, [analytics, count, channelID]);
}

/** Loads the recent messages on join, and the missed ones after a ban. */
export function useChatHistory(options: ChatHistoryOptions): void {
  const { prependHistory } = options.chatStore.getState();
  useSeedChatHistoryFromPreload({ ...options, prependHistory });
  useChatUnbanHistoryBackfill(options);
  useTrackChatHistoryLoaded(options);
}
