import { useApolloClient } from '@apollo/client/react';
import { useMemo, useState } from 'react';
import { clock, useKeyedState, useSharedDeadline, type ViewerId } from '#app/platform';
import {
  clipLeaderboard,
  type FactReader,
  usePushedFact,
  userLeaderboard,
  userLeaderboardEntry,
} from '#app/pubsub';
import {
  cachedIdentities,
  type Identities,
  isNamed,
  mergeClipLeaderboard,
  mergeUserLeaderboard,
  resolveLeaderboardIdentities,
  toUserItem,
  type UserLeaderboardUpdate,
  unnamedUpdateUserIds,
} from './merge';
import type { ChannelLeaderboardAnswer, ClipBoard, UserBoard } from './queries';

/** The boards of all channels can start over at once, and every open theatre has some. */
const RESTART_SPREAD_MS = 10 * 60_000;

interface LiveBoardOptions {
  selfId: ViewerId;
  /** The query of all boards. */
  query: FactReader['query'];
  /** When the boards start over. They are read again some time later, since no message tells of that. */
  restartsAt?: number | null;
}

/**
 * A queried board with its push messages merged in, until the query responds again. The result stays out of the
 * GraphQL cache: its users may have empty names, which would overwrite the cached ones.
 */
export function useLiveUserBoard(
  queried: UserBoard | null,
  { selfId, query, restartsAt }: LiveBoardOptions,
): UserBoard | null {
  const client = useApolloClient();
  const [live, setLive] = useKeyedState<{ board: UserBoard | null; update?: UserLeaderboardUpdate }>(
    queried,
    {
      board: queried,
    },
  );
  // Also holds users who have left the board, so that their return needs no request.
  const [names] = useState<Identities>(() => new Map());
  const [requested] = useState(() => new Set<string>());

  /** Merges a message, or the latest one again if names have arrived since: an older top must not come back. */
  const merge = (message?: UserLeaderboardUpdate) =>
    setLive((held) => {
      const update = message ?? held.update;
      if (!held.board || !update) return held;
      return { board: mergeUserLeaderboard(held.board, update, selfId, names), update };
    });
  function remember(identities: Identities): void {
    for (const [id, identity] of identities) if (isNamed(identity)) names.set(id, identity);
  }
  async function requestNames(ids: string[]): Promise<void> {
    for (const id of ids) requested.add(id);
    try {
      remember(await resolveLeaderboardIdentities(client, ids));
      merge();
    } catch {
      // Lets the next message request these names again.
      for (const id of ids) requested.delete(id);
    }
  }

  const reader: FactReader = { query, newStreamOf: null };
  const reread = usePushedFact(userLeaderboard(queried?.id), {
    ...reader,
    fold(update) {
      if (!live.board || update.top.length === 0) return;
      remember(cachedIdentities(live.board, update));
      merge(update);
      const ids = unnamedUpdateUserIds(live.board, update).filter(
        (id) => !names.has(id) && !requested.has(id),
      );
      if (ids.length > 0) void requestNames(ids);
    },
  });
  useSharedDeadline(restartsAt, RESTART_SPREAD_MS, reread);
  // The board's topic carries only the top, so a viewer below it learns their place here.
  usePushedFact(userLeaderboardEntry(selfId, queried?.id), {
    ...reader,
    fold: ({ entryContext }) =>
      setLive((held) => {
        if (!held.board || !entryContext || entryContext.userId !== selfId) return held;
        const myPosition = toUserItem(held.board.id, entryContext, names.get(entryContext.userId));
        return { ...held, board: { ...held.board, myPosition } };
      }),
  });
  return live.board;
}

function useLiveClipBoard(
  queried: ClipBoard | null,
  { query, restartsAt }: LiveBoardOptions,
): ClipBoard | null {
  const [board, setBoard] = useKeyedState(queried, queried);
  const reread = usePushedFact(clipLeaderboard(queried?.id), {
    fold: (update) => setBoard((held) => held && mergeClipLeaderboard(held, update)),
    query,
    newStreamOf: null,
  });
  useSharedDeadline(restartsAt, RESTART_SPREAD_MS, reread);
  return board;
}

/** The query's response, with each of its boards kept current by push messages. */
export function useLeaderboardPubsub(
  answer: ChannelLeaderboardAnswer | undefined,
  { selfId, query }: Omit<LiveBoardOptions, 'restartsAt'>,
): ChannelLeaderboardAnswer | undefined {
  const set = answer?.user?.channel?.leaderboardSet;
  const restartsAt = useMemo(() => {
    // Boards of all time never start over.
    const seconds = (set?.subGift ?? set?.zibs ?? set?.clip)?.secondsRemaining;
    return seconds ? clock().now() + (seconds + 1) * 1000 : null;
  }, [set]);
  const options = { selfId, query, restartsAt };
  const subGift = useLiveUserBoard(set?.subGift ?? null, options);
  const zibs = useLiveUserBoard(set?.zibs ?? null, options);
  const clip = useLiveClipBoard(set?.clip ?? null, options);
  return useMemo(() => {
    const user = answer?.user;
    if (!user?.channel?.leaderboardSet) return answer;
    const leaderboardSet = { ...user.channel.leaderboardSet, subGift, zibs, clip };
    return answer && { ...answer, user: { ...user, channel: { ...user.channel, leaderboardSet } } };
  }, [answer, subGift, zibs, clip]);
}
