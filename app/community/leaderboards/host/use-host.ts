/*
 * Joins a channel's leaderboard data, the state of its sheet and the actions of the theatre into
 * one object for the views. Data comes first, because the analytics, the list of tabs and the
 * sheet state are built from it. Most actions pass through one helper, which drops those not on
 * offer and hands the rest to leaveSheetFor. The reports of a viewer's actions use the same
 * analytics object as the load reports, so board interactions carry the session id of the load.
 */
import type { Clipping } from '#app/clips/create';
import { MobileCommerceSource, SubLocation } from '#app/telemetry';
import {
  useChannel,
  useChatHandle,
  useHasComposer,
  useTheatreGift,
  useTheatreSubscribe,
} from '#app/theatre-session';
import {
  boardInteractionContext,
  type LeaderboardBoardType,
  type LeaderboardEntry,
  type LeaderboardInteractionContext,
} from '../boards';
import type { BannerGoal, VelparGoal } from '../goals';
import { useLeaderboardAnalytics } from './analytics';
import { openLeaderboardClip } from './open-clip';
import { bannerGoalPageKey, type LeaderboardSheetTabKey, VELPAR_PAGE_KEY } from './pages';
import { useGiftASubEntry } from './use-gift-entry';
import { useLeaderboardData } from './use-leaderboard-data';
import { useSheetState } from './use-sheet-state';

export type GoalsTabRow =
  | { key: string; kind: 'velpar'; velpar: VelparGoal }
  | { key: string; kind: 'goal'; goal: BannerGoal; onCheer: (() => void) | undefined };

export interface ChannelLeaderboardHostProps {
  channelID: string;
  /** The theatre's clip button, which the clip board repeats. */
  clipping: Clipping;
}

/** One channel's leaderboard: data, sheet and actions. An action that the theatre doesn't offer is undefined. */
export function useChannelLeaderboardHost({ channelID, clipping }: ChannelLeaderboardHostProps) {
  const { viewer, isLive, requireLogin } = useChannel();
  const data = useLeaderboardData(channelID, viewer.id);
  const { boards, goals, velparGoal, giftBadgeProgress, topSupporter } = data;
  const analytics = useLeaderboardAnalytics(channelID, data, viewer.isLoggedIn);
  // The order here is the order of the tabs. A tab exists only while it has content, and the list
  // also decides whether the channel has a leaderboard at all.
  const sheetTabs: LeaderboardSheetTabKey[] = [
    ...(velparGoal || goals.allGoals.length > 0 ? (['goals'] as const) : []),
    ...(giftBadgeProgress ? (['gift-badge'] as const) : []),
    ...(topSupporter ? (['top-supporter'] as const) : []),
    ...boards.map(({ type }) => type),
  ];
  // leaveSheetFor is taken out so that the spread in the result doesn't hand it to the views; they
  // get actions that already go through it.
  const { leaveSheetFor, ...sheet } = useSheetState(data, sheetTabs, analytics);

  const chat = useChatHandle();
  const { canGift, openCommunityGift } = useTheatreGift();
  const { canSubscribe, isSubscribed, openSubscribePanel } = useTheatreSubscribe();
  // Cheering needs a composer and the channel's cheer data, and a channel's owner can't cheer in
  // their own channel. Login is not a condition: the action is still offered, and asks for it when
  // pressed.
  const canCheer = useHasComposer() && Boolean(data.answer?.user?.cheer) && viewer.id !== channelID;
  const cheer = () => (viewer.isLoggedIn ? chat.openTray('cheer') : requireLogin());
  const giftASub = useGiftASubEntry();
  const gift = () => giftASub(SubLocation.GifterLeaderboard);
  const giftToGoal = () => openCommunityGift(MobileCommerceSource.CreatorGoalDetail);

  // Returns undefined rather than a handler that does nothing, so a view can tell from the value
  // whether to show a button. A board type is passed only for the boards' own buttons, and only
  // those presses are reported as calls to action.
  function offer(isOffered: boolean, action: () => void, boardType?: LeaderboardBoardType) {
    if (!isOffered) return undefined;
    return () => {
      if (boardType) analytics.reportCallToAction(boardType);
      leaveSheetFor(action);
    };
  }
  function reportUserSelect({ boardType, userId }: LeaderboardEntry): void {
    // The entry's board may have left the list, in which case the selection is still reported,
    // without board details.
    const board = boards.find(({ type }) => type === boardType);
    analytics.reportInteraction(
      'select_user',
      board ? boardInteractionContext(board) : null,
      undefined,
      userId,
    );
  }

  const onGoalCheer = offer(canCheer, cheer);
  // A subscriber gets no subscribe action, which in turn lets the gift action below be offered if
  // gifting is possible.
  const onGoalSubscribe = offer(canSubscribe && !isSubscribed, openSubscribePanel);
  // The Velpar row comes first and has no cheer action. All the goal rows share one handler, so
  // they offer cheering together or not at all.
  const goalsTabRows: GoalsTabRow[] = [
    ...(velparGoal ? [{ key: VELPAR_PAGE_KEY, kind: 'velpar', velpar: velparGoal } as const] : []),
    ...goals.allGoals.map(
      (goal) => ({ key: bannerGoalPageKey(goal.goalID), kind: 'goal', goal, onCheer: onGoalCheer }) as const,
    ),
  ];

  return {
    ...data,
    ...sheet,
    selfId: viewer.id,
    hasLeaderboard: sheetTabs.length > 0,
    sheetTabs,
    goalsTabRows,
    onGoalCheer,
    onGoalSubscribe,
    // A goal's button prefers gifting, so it is offered only to those who can't subscribe.
    onGoalGift: offer(canGift && !onGoalSubscribe, giftToGoal),
    onCheerPress: offer(canCheer, cheer, 'CHEER'),
    onGiftPress: offer(canGift, gift, 'SUBGIFT'),
    onClipPress: offer(isLive, clipping.handleCreateClip, 'CLIP'),
    /** The viewer may not clip; a press says why. */
    clipRestricted: clipping.isRefused,
    onUserSelect(entry: LeaderboardEntry): void {
      // The selection is reported even when no login is found and so no card opens.
      reportUserSelect(entry);
      // A pushed position can be nameless, and only the viewer's own is shown without a name.
      const login = entry.login || (entry.userId === viewer.id && viewer.login);
      if (login) leaveSheetFor(() => chat.openViewerCard(login, entry.userId));
    },
    onWatchClip(entry: LeaderboardEntry): void {
      const { clip } = entry;
      if (!clip) return;
      // A clip entry without a user id still plays, but there is no user whose selection could be
      // reported.
      if (entry.userId) reportUserSelect(entry);
      leaveSheetFor(() => openLeaderboardClip(clip, channelID));
    },
    reportBoardSwitch: (context: LeaderboardInteractionContext) =>
      analytics.reportInteraction('swipe_board', context),
    reportSheetBoardSwitch: (context: LeaderboardInteractionContext) =>
      analytics.reportInteraction('switch_tab', context),
  };
}

export type ChannelLeaderboardHost = ReturnType<typeof useChannelLeaderboardHost>;
