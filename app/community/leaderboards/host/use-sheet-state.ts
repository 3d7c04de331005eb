import { useState } from 'react';
import { useDeferUntilClosed } from '#app/components';
import { boardInteractionContext, type LeaderboardBoard } from '../boards';
import { topSupporterInteractionContext } from '../supporters';
import type { LeaderboardAnalytics } from './analytics';
import {
  boardTypeFromPageKey,
  GIFT_BADGE_PAGE_KEY,
  type LeaderboardSheetTabKey,
  type LeaderboardSheetTabRequest,
  leaderboardPageKey,
  resolveInitialTab,
  TOP_SUPPORTER_PAGE_KEY,
} from './pages';
import type { LeaderboardData } from './use-leaderboard-data';

const indexOfPage = (boards: readonly LeaderboardBoard[], page: string | null) =>
  boards.findIndex(({ type }) => type === boardTypeFromPageKey(page));

/** The sheet's open state and the strip's page. Choosing a board in the sheet also turns the strip to it. */
export function useSheetState(
  { boards, defaultBoard, topSupporter }: LeaderboardData,
  sheetTabs: readonly LeaderboardSheetTabKey[],
  { reportInteraction }: LeaderboardAnalytics,
) {
  const [sheetOpen, setSheetOpen] = useState(false);
  const [sheetTabRequest, setRequest] = useState<LeaderboardSheetTabRequest | null>(null);
  const [chosenPage, setPage] = useState<string | null>(null);
  const closeSheet = () => setSheetOpen(false);
  const { deferUntilClosed, onClosed } = useDeferUntilClosed({ show: sheetOpen, onClose: closeSheet });

  const startBoard = boards.find(({ type }) => type === defaultBoard) ?? boards[0];
  const requestedPage = chosenPage ?? (startBoard ? leaderboardPageKey(startBoard.type) : null);

  function contextOf(request: LeaderboardSheetTabRequest) {
    const board = request.kind === 'board' && boards[request.boardIndex];
    if (board) return boardInteractionContext(board);
    return request.kind === 'top-supporter' && topSupporter
      ? topSupporterInteractionContext(topSupporter)
      : null;
  }
  function open(request: LeaderboardSheetTabRequest): void {
    reportInteraction('open_sheet', contextOf(request), request.kind === 'board' ? undefined : request.kind);
    setRequest(request);
    setSheetOpen(true);
  }
  function openSheetOnActivePage(): void {
    const boardIndex = indexOfPage(boards, requestedPage);
    if (boardIndex >= 0) open({ kind: 'board', boardIndex });
    else if (requestedPage === TOP_SUPPORTER_PAGE_KEY || requestedPage === GIFT_BADGE_PAGE_KEY)
      open({ kind: requestedPage });
    else open({ kind: 'goals' });
  }

  return {
    sheetOpen,
    sheetTabRequest,
    sheetInitialTab: resolveInitialTab(sheetTabRequest, sheetTabs, boards),
    openSheetOnBoard: (boardIndex: number) => open({ kind: 'board', boardIndex }),
    openSheetOnGoals: () => open({ kind: 'goals' }),
    openSheetOnGiftBadge: () => open({ kind: 'gift-badge' }),
    openSheetOnTopSupporter: () => open({ kind: 'top-supporter' }),
    openSheetOnActivePage,
    closeSheet,
    onSheetClosed: onClosed,
    onSheetDismiss: () => reportInteraction('dismiss_sheet', null),
    /** Runs an action that opens another surface: at once from the strip, after closing from the sheet. */
    leaveSheetFor: (action: () => void) => (sheetOpen ? deferUntilClosed(action) : action()),
    requestedPage,
    onActivePageChange: (page: string) => setPage(page),
    selectBoardTab(index: number): void {
      const board = boards[index];
      if (board) setPage(leaderboardPageKey(board.type));
    },
    selectTopSupporterTab: () => setPage(TOP_SUPPORTER_PAGE_KEY),
  };
}
