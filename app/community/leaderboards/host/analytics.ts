/*
 * Turns what happens on a channel's leaderboard into tracking events. A factory makes one set of
 * reporters around a session id and a record of the loads already sent, and the hook keeps that
 * set for as long as the tracker, channel and stage getter stay the same. Effects report the loads
 * as the data becomes ready, and the caller uses the returned reporters for what the viewer does.
 * Each event that goes through the shared sender gets the channel and the stage as they are when
 * it is sent.
 */
import { useCallback, useEffect, useMemo } from 'react';
import { clock, newUUIDv4, useTrack } from '#app/platform';
import { buildStageDimensionProps, usePlayerTrackingStoreContextOrNull } from '#app/player';
import { type Track, trackTheatreUiInteraction } from '#app/telemetry';
import {
  type LeaderboardBoardType,
  type LeaderboardInteractionContext,
  type LeaderboardTimePeriod,
  TOP_PLACES,
} from '../boards';
import { type BannerGoal, type GiftBadgeProgress, isCheerGoal, type VelparGoal } from '../goals';
import type { LeaderboardData } from './use-leaderboard-data';

/**
 * Keyed by board type and used twice: the whole entry describes a press on the board's button, and
 * its subScreen is also the default action detail of an interaction.
 */
const CALLS_TO_ACTION = {
  SUBGIFT: { subScreen: 'gift_leaderboard', itemName: 'gift_a_subscription' },
  CHEER: { subScreen: 'zibs_leaderboard', itemName: 'send_a_cheer' },
  CLIP: { subScreen: 'clips_leaderboard', itemName: 'create_clip' },
};
const PRODUCT_TYPES = { SUBGIFT: 'gift_subs', CHEER: 'zibs', CLIP: 'clips' };

const leaderboardProductType = (type: LeaderboardBoardType) => PRODUCT_TYPES[type];
const leaderboardModeLabel = (period: LeaderboardTimePeriod) => period.toLowerCase();
const leaderboardActionDetail = (type: LeaderboardBoardType) => CALLS_TO_ACTION[type].subScreen;

function describeBoard(context: LeaderboardInteractionContext | null) {
  // An interaction without a board still sends these three fields, but leaves out the rank, the
  // presence flag and the action detail.
  if (!context) return { product_type: '', leaderboard_mode: '', leaderboard_size: 0 };
  const { boardType, timePeriod, size, currentRank } = context;
  // The raw rank is sent beside the flag, so a viewer at rank 11 counts as absent from a top 10
  // but still reports 11. A null rank counts as absent too.
  return {
    product_type: leaderboardProductType(boardType),
    leaderboard_mode: leaderboardModeLabel(timePeriod),
    leaderboard_size: size,
    user_present_in_leaderboard: currentRank !== null && currentRank <= TOP_PLACES,
    current_rank: currentRank,
    action_detail: leaderboardActionDetail(boardType),
  };
}

function goalDetail(velpar: VelparGoal | null, goal: BannerGoal | null): string | null {
  // A Velpar goal takes precedence when the channel has both kinds; with neither, the result is
  // null.
  if (velpar) return velpar.widgetLevel === 'level2' ? 'velpar_goal_lvl2' : 'velpar_goal_lvl1';
  return goal && (isCheerGoal(goal.contributionType) ? 'zibs_goal' : 'subscriber_goal');
}

/** The reports of one visit to a channel. Each of the three loads is sent only once. */
export function createLeaderboardAnalytics(track: Track, channelId: string, getStage: () => object) {
  const session = { leaderboard_session_id: newUUIDv4() };
  const sent = new Set<string>();
  // Set.add returns the set, which is truthy, so the first call for a name records it and gives
  // true, and later calls give false. Asking therefore uses up the name.
  const isFirst = (load: string) => !sent.has(load) && Boolean(sent.add(load));
  // Later spreads win, so an event's own properties replace a stage or channel property of the
  // same name.
  const send = (event: string, properties: object) =>
    track(event, { channel_id: channelId, ...getStage(), ...properties });
  const sendLoad = (step: 'load_start' | 'load_success' | 'load_error', properties: object) =>
    send('commerce_leaderboard_load', {
      leaderboard_state: 'standard',
      collapse_source: null,
      sub_event: step,
      client_time_millis: clock().now(),
      ...properties,
    });

  return {
    reportLoad(status: 'success' | 'error', boardCount: number): void {
      // The first outcome stands: after an error, a later success is not reported. Start and
      // result are sent together, once the result is known.
      if (!isFirst('boards')) return;
      sendLoad('load_start', session);
      if (status === 'error') sendLoad('load_error', { ...session, sub_event_detail: 'error_gql' });
      else sendLoad('load_success', { ...session, sub_event_detail: String(boardCount) });
    },
    reportGoalLoad(velpar: VelparGoal | null, goal: BannerGoal | null): void {
      const detail = goalDetail(velpar, goal);
      // The name is used up even when there is no goal to describe, so the one report covers the
      // goals as they stood when they were first ready.
      if (!isFirst('goal') || !detail) return;
      sendLoad('load_success', { widget_type: 'creator_goal', creator_goal_event_detail: detail });
    },
    reportGiftBadgeLoad(progress: GiftBadgeProgress, isLoggedIn: boolean): void {
      if (!isFirst('gift-badge')) return;
      sendLoad('load_success', { widget_type: 'sub_badge_progression' });
      // A logged-out report sends the load but not the render event, and a second call after login
      // sends neither.
      if (!isLoggedIn) return;
      send('gift_badge_progression_bar_render', {
        current_gift_badge_amount: progress.currentBadgeVersion ?? 0,
        next_gift_badge_amount: progress.nextBadgeThreshold,
        current_gifts_purchased: progress.currentGiftCount,
        render_type: 'auto_rotate',
        bar_type: 'absolute',
        location: 'leaderboard',
      });
    },
    reportInteraction(
      action: string,
      context: LeaderboardInteractionContext | null,
      detail?: string,
      value?: string,
    ): void {
      // The order matters: a given detail replaces the one that comes from the board. An empty
      // detail keeps the board's, while an empty value is still sent, since only undefined leaves
      // it out.
      send('commerce_leaderboard_interaction', {
        action,
        ...describeBoard(context),
        ...session,
        ...(detail && { action_detail: detail }),
        ...(value !== undefined && { action_value: value }),
      });
    },
    reportCallToAction: (type: LeaderboardBoardType): void =>
      trackTheatreUiInteraction(track, CALLS_TO_ACTION[type]),
  };
}

export type LeaderboardAnalytics = ReturnType<typeof createLeaderboardAnalytics>;

/** Returns a getter of the stage in use, to call when an event is sent. */
function useLeaderboardStageDimensions() {
  const store = usePlayerTrackingStoreContextOrNull();
  // The getter keeps its identity while the store is the same. A new one on each render would
  // rebuild the reporters below, with a new session id and nothing marked as sent.
  return useCallback(() => buildStageDimensionProps(store?.get()), [store]);
}

/** Reports the loads as the data arrives, and returns the reporters for the viewer's actions. */
export function useLeaderboardAnalytics(
  channelId: string,
  data: LeaderboardData,
  isLoggedIn: boolean,
): LeaderboardAnalytics {
  const track = useTrack();
  const getStage = useLeaderboardStageDimensions();
  // A change of channel makes new reporters, so the new visit gets its own session id and may
  // report its loads again.
  const analytics = useMemo(
    () => createLeaderboardAnalytics(track, channelId, getStage),
    [track, channelId, getStage],
  );
  const { queryLoading, queryFailed, boards, areGoalsReady, velparGoal, goals, giftBadgeProgress } = data;
  // This runs again when the number of boards changes, but reportLoad ignores all calls after the
  // first.
  useEffect(() => {
    if (!queryLoading) analytics.reportLoad(queryFailed ? 'error' : 'success', boards.length);
  }, [analytics, queryLoading, queryFailed, boards.length]);
  useEffect(() => {
    if (areGoalsReady) analytics.reportGoalLoad(velparGoal, goals.goal);
  }, [analytics, areGoalsReady, velparGoal, goals.goal]);
  useEffect(() => {
    if (giftBadgeProgress) analytics.reportGiftBadgeLoad(giftBadgeProgress, isLoggedIn);
  }, [analytics, giftBadgeProgress, isLoggedIn]);
  return analytics;
}
