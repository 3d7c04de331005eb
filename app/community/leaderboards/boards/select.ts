/*
 * Turns the query's answer into the flat boards that the interface lists. Availability is settled
 * first from settings, permissions and content, then each remaining board has its rows and the
 * viewer's own place converted to one common entry shape. Missing data leads to defaults or an
 * empty list, not to an exception.
 */
import { isActionableCreateClipError } from '#app/clips/create';
import type { ChannelLeaderboardAnswer, ClipBoard, ClipItem, UserBoard, UserItem } from './queries';
import {
  BOARD_TYPES,
  type LeaderboardBoard,
  type LeaderboardBoardType,
  type LeaderboardEntry,
  type LeaderboardInteractionContext,
  TOP_PLACES,
} from './types';

type Answer = ChannelLeaderboardAnswer | undefined;

/**
 * Pairs a board with its kind, which the rows themselves don't state.
 */
interface BoardSource {
  type: LeaderboardBoardType;
  board: UserBoard | ClipBoard | null | undefined;
}

/**
 * A list that holds nothing but nulls counts as having no product, and a missing answer gives
 * false.
 */
export const hasSubscriptionProduct = (answer: Answer): boolean =>
  answer?.user?.subscriptionProducts?.some(Boolean) === true;

/**
 * A board needs its setting switched on and something behind it. For clips that is a running
 * stream on which the viewer may clip, or clips already listed: an offline channel with three
 * clips shows the board, one with none doesn't.
 */
export function boardAvailability(answer: Answer): Record<LeaderboardBoardType, boolean> {
  const { user, canCreateClip } = answer ?? {};
  const settings = user?.settings?.leaderboard;
  // A refusal whose error code passes isActionableCreateClipError counts like permission here.
  const mayClip = canCreateClip?.isAllowed || isActionableCreateClipError(canCreateClip?.errorCode);
  const hasClips = Boolean(user?.channel?.leaderboardSet?.clip?.items?.edges?.length);
  return {
    SUBGIFT: Boolean(settings?.isSubGiftEnabled && hasSubscriptionProduct(answer)),
    CHEER: Boolean(settings?.isCheerEnabled && user?.cheer),
    CLIP: Boolean(
      settings?.isClipEnabled && !user?.roles?.isParticipatingDJ && ((user?.stream && mayClip) || hasClips),
    ),
  };
}

export function toEntry(boardType: LeaderboardBoardType, item: UserItem | ClipItem): LeaderboardEntry {
  // The presence of the clip key tells the two kinds of row apart, so user rows must not carry
  // one.
  const clip = 'clip' in item ? item.clip : null;
  const asset = clip?.assets?.[0];
  const user = 'user' in item ? item.user : asset?.curator;
  return {
    id: item.id,
    rank: item.rank,
    score: item.score,
    displayName: user?.displayName || user?.login || '',
    login: user?.login ?? '',
    userId: user?.id ?? '',
    boardType,
    ...(clip?.slug && {
      clip: {
        slug: clip.slug,
        title: clip.title ?? '',
        thumbnailURL: asset?.thumbnailURL ?? '',
        url: clip.url ?? '',
      },
    }),
  };
}

/**
 * Null nodes are dropped before the cut, so they don't use up places within the limit.
 */
export const flattenLeaderboard = ({ type, board }: BoardSource, limit = TOP_PLACES): LeaderboardEntry[] =>
  (board?.items?.edges ?? []).flatMap(({ node }) => (node ? toEntry(type, node) : [])).slice(0, limit);

/**
 * Kept apart from the listed rows, since the viewer may rank below them.
 */
export const myPositionEntry = ({ type, board }: BoardSource): LeaderboardEntry | null =>
  board?.myPosition ? toEntry(type, board.myPosition) : null;

/** The boards that the channel shows, empty ones included. */
export function selectAvailableBoards(answer: Answer, limit = TOP_PLACES): LeaderboardBoard[] {
  const settings = answer?.user?.settings?.leaderboard;
  const set = answer?.user?.channel?.leaderboardSet;
  if (!set || !settings?.defaultLeaderboard) return [];
  const available = boardAvailability(answer);
  const sources = { SUBGIFT: set.subGift, CHEER: set.zibs, CLIP: set.clip };
  // Filtering BOARD_TYPES, rather than walking the sources, is what fixes the order of the result.
  return BOARD_TYPES.filter((type) => available[type]).map((type) => {
    const board = sources[type];
    const entries = flattenLeaderboard({ type, board }, limit);
    // An available board without data still appears, as empty with 0 seconds remaining.
    return {
      type,
      entries,
      empty: entries.length === 0,
      timePeriod: settings.timePeriod ?? 'ALLTIME',
      secondsRemaining: board?.secondsRemaining ?? 0,
      myPosition: myPositionEntry({ type, board }),
    };
  });
}

export const boardInteractionContext = (board: LeaderboardBoard): LeaderboardInteractionContext => ({
  boardType: board.type,
  timePeriod: board.timePeriod,
  size: board.entries.length,
  currentRank: board.myPosition?.rank ?? null,
});
