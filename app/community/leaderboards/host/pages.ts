/*
 * Defines the keys that name the strip's pages and the sheet's tabs, and picks the tab on which
 * the sheet opens.
 */
import { BOARD_TYPES, type LeaderboardBoard, type LeaderboardBoardType } from '../boards';

// The keys of the strip's pages, and of the sheet's tabs.

export const TOP_SUPPORTER_PAGE_KEY = 'top-supporter';
export const GIFT_BADGE_PAGE_KEY = 'gift-badge';
export const VELPAR_PAGE_KEY = 'velpar-goal';

export const bannerGoalPageKey = (goalID: string): string => `creator-goal-${goalID}`;

export const leaderboardPageKey = (boardType: LeaderboardBoardType): string => `leaderboard-${boardType}`;

/**
 * Compares the key with the one built for each board type, so it stays the inverse of
 * leaderboardPageKey if the prefix changes: 'leaderboard-CHEER' gives CHEER, and null or the key
 * of another page gives null.
 */
export const boardTypeFromPageKey = (key: string | null): LeaderboardBoardType | null =>
  BOARD_TYPES.find((type) => leaderboardPageKey(type) === key) ?? null;

export type LeaderboardSheetTabKey = 'goals' | 'gift-badge' | 'top-supporter' | LeaderboardBoardType;

export type LeaderboardSheetTabRequest =
  { kind: 'goals' | 'gift-badge' | 'top-supporter' } | { kind: 'board'; boardIndex: number };

/** The requested tab, or the first board if the sheet doesn't show that tab. */
export function resolveInitialTab(
  request: LeaderboardSheetTabRequest | null,
  tabs: readonly LeaderboardSheetTabKey[],
  boards: readonly Pick<LeaderboardBoard, 'type'>[],
): LeaderboardSheetTabKey {
  const firstBoard = boards[0]?.type;
  if (!request) return firstBoard ?? 'goals';
  // The index counts boards, not tabs. One past the end gives the first board, or 'goals' when
  // there are no boards.
  if (request.kind === 'board') return boards[request.boardIndex]?.type ?? firstBoard ?? 'goals';
  return tabs.includes(request.kind) ? request.kind : (firstBoard ?? request.kind);
}
