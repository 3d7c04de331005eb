import { useQuery } from '@apollo/client/react';
import { useEffect, useMemo, useState } from 'react';
import { useStore } from 'zustand';
import { type ChatEvent, type ChatStore, isDeletedMessage } from '#app/chat';
import { factOfPartialQuery, noop } from '#app/platform';
import { usePushedFact, vodederQueue } from '#app/pubsub';
import { appendPage, edgesOf, isConnection, nextCursorOf, useLoadMore } from '../list';
import { VIEWER_CARD_MOD_LOGS_MESSAGES_QUERY } from './documents';
import { mergeMessages, type VCMLMessage, vcmlFromAMQ, vcmlFromChatLine, vcmlFromEdge } from './model';

const MAX_LIVE_MESSAGES = 100;

type LiveMessages = ReadonlyMap<string, VCMLMessage>;

/** Adds or replaces live messages. One that is reported again keeps its place in time. */
function withLive(before: LiveMessages, messages: readonly VCMLMessage[]): LiveMessages {
  const next = new Map(before);
  for (const message of messages) {
    const known = next.get(message.id);
    next.set(message.id, known?.kind === message.kind ? { ...message, sentAtMs: known.sentAtMs } : message);
  }
  return new Map([...next].slice(-MAX_LIVE_MESSAGES));
}

/** The target's lines in chat, kept after the transcript has evicted them. Other chatters cause no render. */
function useLiveChatMessages(chatStore: ChatStore, targetID: string): LiveMessages {
  const [messages, setMessages] = useState<LiveMessages>(new Map());
  useEffect(() => {
    const seen = new WeakSet<ChatEvent>();
    const collect = () => {
      const found: VCMLMessage[] = [];
      for (const { line } of chatStore.getState().lines) {
        if (!('userId' in line) || line.userId !== targetID || seen.has(line)) continue;
        seen.add(line);
        const message = vcmlFromChatLine(line);
        if (message) found.push(message);
      }
      if (found.length > 0) setMessages((before) => withLive(before, found));
    };
    collect();
    return chatStore.subscribe((state, previous) => {
      if (state.lines !== previous.lines) collect();
    });
  }, [chatStore, targetID]);
  return messages;
}

export interface MessageSources {
  channelID: string;
  targetID: string;
  viewerID: string;
  chatStore: ChatStore;
}

/** The target's messages: fetched pages joined with what chat and the VodeDer queue report since. Key it by target. */
export function useModLogsLiveMessages({ channelID, targetID, viewerID, chatStore }: MessageSources) {
  const query = useQuery(VIEWER_CARD_MOD_LOGS_MESSAGES_QUERY, {
    variables: { channelID, targetID },
    fetchPolicy: 'cache-and-network',
    errorPolicy: 'all',
  });
  const { data, loading, fetchMore, refetch } = query;
  const list = data?.viewerCardModLogs?.messages;
  const edges = edgesOf(list);
  const fetched = useMemo(() => edges.flatMap((edge) => vcmlFromEdge(edge) ?? []), [edges]);

  const said = useLiveChatMessages(chatStore, targetID);
  const deletedIds = useStore(chatStore, (state) => state.deletedIds);
  const deletedUntil = useStore(chatStore, (state) => state.deletedUntil);
  const [held, setHeld] = useState<LiveMessages>(new Map());
  usePushedFact(vodederQueue(viewerID, channelID), {
    fold(entry) {
      const message = vcmlFromAMQ(entry, targetID);
      if (message) setHeld((before) => withLive(before, [message]));
    },
    query: factOfPartialQuery(query, (answer) => isConnection(answer?.viewerCardModLogs?.messages)),
    newStreamOf: null,
  });

  const messages = useMemo(() => {
    // A fetched copy has more detail than a live one, so it stays and only takes over the status.
    const withLiveStatus = (message: VCMLMessage): VCMLMessage => {
      if (message.kind === 'chat') {
        const sent = { id: message.id, user: message.sender.login, vmxSentTs: message.sentAtMs };
        // A timeout only clears chat. Of older messages, the service knows which are deleted.
        const isDeleted =
          message.isDeleted ||
          (said.has(message.id)
            ? isDeletedMessage(sent, { deletedIds, deletedUntil })
            : deletedIds.has(message.id));
        return isDeleted === message.isDeleted ? message : { ...message, isDeleted };
      }
      const live = held.get(message.id);
      const isDecided = message.kind === 'caught' && live?.kind === 'caught' && live.status !== 'PENDING';
      return isDecided ? { ...message, status: live.status } : message;
    };
    return mergeMessages(fetched.map(withLiveStatus), [
      ...[...said.values()].map(withLiveStatus),
      ...held.values(),
    ]);
  }, [fetched, said, held, deletedIds, deletedUntil]);

  const cursor = nextCursorOf(list);
  const hasMore = cursor !== null;
  return {
    messages,
    isLoading: loading && !isConnection(list),
    hasFailed: !loading && !isConnection(list),
    hasMore,
    // Not while the first page is refreshed: it would replace the pages that were appended meanwhile.
    loadMore: useLoadMore(hasMore && !loading, () =>
      fetchMore({ variables: { cursor }, errorPolicy: 'all', updateQuery: appendPage('messages') }),
    ),
    retry: () => void refetch().catch(noop),
  };
}
