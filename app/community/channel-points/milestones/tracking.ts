import { useEffect, useRef } from 'react';
import { useTrack } from '#app/platform';
import { useChannel } from '#app/theatre-session';
import { MilestoneShareStatus, type WatchStreakData } from '../streaks';
import type { WeeklyRewardsData } from '../weekly';

/** Runs `send` once for each change of channel, as soon as `isReady`. */
function useOncePerChannel(channelId: string | undefined, isReady: boolean, send: () => void): void {
  const sentFor = useRef<string>(undefined);
  useEffect(() => {
    if (!channelId || !isReady || sentFor.current === channelId) return;
    sentFor.current = channelId;
    send();
  });
}

/** Sends the impressions of the two footers, and gives the events for opening their menus. */
export function useMilestonesTracking(streak: WatchStreakData, weekly: WeeklyRewardsData | null) {
  const track = useTrack();
  const { id: channelId, isLive } = useChannel();

  function trackStreak(state: 'collapsed' | 'expanded'): void {
    if (!channelId) return;
    const { milestone } = streak;
    track('watch_streak_impression', {
      channel_id: channelId,
      watch_streak_current: milestone?.count ?? null,
      watch_streak_next_milestone: milestone ? streak.threshold : null,
      watch_streak_sharable: milestone?.shareStatus === MilestoneShareStatus.CAN_SHARE,
      watch_streak_element: milestone ? `${state}_modal` : `${state}_error_state_modal`,
    });
  }

  function trackWeekly(event: string, own: Record<string, string>): void {
    if (!channelId || !weekly) return;
    track(event, {
      channel_id: channelId,
      visit_progress: weekly.visitCount,
      reward_earned_current: weekly.hasEarnedThisWeek,
      reward_earned_total: weekly.accumulatedWeeks,
      weekly_reward_element: 'collapsed_modal',
      ...own,
    });
  }

  useOncePerChannel(channelId, streak.hasStreakData && !streak.loading, () => trackStreak('collapsed'));
  useOncePerChannel(channelId, weekly !== null, () =>
    trackWeekly('weekly_reward_impression', { content_type: isLive ? 'live' : '' }),
  );
  return {
    trackStreakMenuOpened: () => trackStreak('expanded'),
    trackWeeklyPressed: () => trackWeekly('weekly_reward_interaction', { action: 'click' }),
  };
}
