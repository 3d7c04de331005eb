/*
 * Folds pushed leaderboard messages into queried boards, returning a new board rather than
 * changing the old one. Rows of a pushed user top are read for id, rank and score, so names have
 * to come from the board's rows, the update's trigger or a separate query. A caller collects the
 * ids that are still unnamed, resolves them, then merges the same update again with the names
 * found. Clip messages bring their own titles and curators and need no such round.
 */
import type { ApolloClient } from '@apollo/client';
import type { ViewerId } from '#app/platform';
import type { ClipLeaderboardMessage, UserLeaderboardMessage } from '#app/pubsub';
import { type ClipBoard, LEADERBOARD_USER_IDENTITIES_QUERY, type UserBoard, type UserItem } from './queries';

export interface LeaderboardIdentity {
  login: string;
  displayName: string;
}

/** The known users, by user id. */
export type Identities = Map<string, LeaderboardIdentity>;

export type UserLeaderboardUpdate = Pick<UserLeaderboardMessage, 'top' | 'trigger'>;
type RankedUser = UserLeaderboardUpdate['top'][number];

/**
 * One non-empty name is enough. A missing identity counts as unnamed, so a map lookup can be
 * passed in directly.
 */
export const isNamed = (identity: LeaderboardIdentity | undefined): boolean =>
  Boolean(identity?.displayName || identity?.login);

/**
 * Null names become empty strings, so a user can be in the map and still be unnamed: test with
 * isNamed, not with has.
 */
const identitiesOf = (users: readonly (UserItem['user'] | undefined)[]): Identities =>
  new Map(
    users.flatMap((user) =>
      user?.id ? [[user.id, { login: user.login ?? '', displayName: user.displayName ?? '' }] as const] : [],
    ),
  );

/** The names on the board, and that of the user whose action caused the update. */
export function cachedIdentities(board: UserBoard, { trigger }: UserLeaderboardUpdate): Identities {
  const known = identitiesOf((board.items?.edges ?? []).map(({ node }) => node?.user));
  // Set after the rows, so the trigger's names replace those of a row with the same id.
  if (trigger) known.set(trigger.userId, { login: trigger.login, displayName: trigger.displayName });
  return known;
}

export function unnamedUpdateUserIds(board: UserBoard, update: UserLeaderboardUpdate): string[] {
  const known = cachedIdentities(board, update);
  // The set keeps a repeated id from being requested twice: a top of users 7, 8 and 8, with 7
  // named on the board, gives just 8.
  return [...new Set(update.top.map(({ userId }) => userId))].filter((id) => !isNamed(known.get(id)));
}

/**
 * A failed query rejects to the caller, while users missing from the response are simply absent
 * from the map.
 */
export async function resolveLeaderboardIdentities(client: ApolloClient, ids: string[]): Promise<Identities> {
  const { data } = await client.query({ query: LEADERBOARD_USER_IDENTITIES_QUERY, variables: { ids } });
  return identitiesOf(data?.users ?? []);
}

export const toUserItem = (
  boardId: string,
  { userId, rank, score }: RankedUser,
  { login, displayName }: LeaderboardIdentity = { login: '', displayName: '' },
): UserItem => ({
  id: `${boardId}-${userId}`,
  rank,
  score,
  user: { id: userId, login, displayName },
});

/** Replaces a board's rows with the update's. Users whose name is unknown are left out. */
export function mergeUserLeaderboard(
  board: UserBoard,
  update: UserLeaderboardUpdate,
  selfId?: ViewerId,
  resolved?: Identities,
): UserBoard {
  if (update.top.length === 0) return board;
  const known = cachedIdentities(board, update);
  // A name from the board or trigger wins, and the resolved one fills in where that is empty.
  const identityOf = (id: string) => (isNamed(known.get(id)) ? known.get(id) : resolved?.get(id));
  const itemOf = (entry: RankedUser) => toUserItem(board.id, entry, identityOf(entry.userId));
  // Filtering first makes a copy, so the sort leaves the update's own array alone. Ranks aren't
  // renumbered: with rank 2 unnamed, the rows read 1, 3.
  const edges = update.top
    .filter(({ userId }) => isNamed(identityOf(userId)))
    .sort((a, b) => a.rank - b.rank)
    .map((entry) => ({
      cursor: String(entry.rank),
      node: itemOf(entry),
    }));
  // Searched in the whole top, so viewers get their place even while their name is unknown. If
  // they aren't in it, the previous position stays.
  const own = update.top.find(({ userId }) => userId === selfId);
  return {
    ...board,
    myPosition: own ? itemOf(own) : board.myPosition,
    items: { edges },
  };
}

export function mergeClipLeaderboard(
  board: ClipBoard,
  update: Pick<ClipLeaderboardMessage, 'entries'>,
): ClipBoard {
  // An empty message keeps the rows that are there instead of clearing the board.
  if (update.entries.length === 0) return board;
  return {
    ...board,
    items: {
      edges: update.entries.map(({ rank, score, curator, clip: { slug, title, url, thumbnailURL } }) => ({
        cursor: String(rank),
        node: {
          id: slug,
          rank,
          score,
          clip: {
            id: slug,
            slug,
            title,
            url,
            assets: [
              {
                id: thumbnailURL,
                thumbnailURL,
                curator: curator,
              },
            ],
          },
        },
      })),
    },
  };
}
