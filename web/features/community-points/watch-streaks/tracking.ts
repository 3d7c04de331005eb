import type { ValueOf } from '#web/core-ui/theme';
import { pageTracking } from '#web/platform';

export const WatchStreakElement = {
  CollapsedModal: 'collapsed_modal',
  CollapsedErrorStateModal: 'collapsed_error_state_modal',
  ExpandedModal: 'expanded_modal',
  ExpandedErrorStateModal: 'expanded_error_state_modal',
  FadedPrivateCallout: 'faded_private_callout',
  ReachedStreakTooltip: 'reached_streak_tooltip',
  ResetedStreakTooltip: 'reseted_streak_tooltip',
  TimedPrivateCallout: 'timed_private_callout',
  StreakMaintainedSnackbar: 'streak_maintained_snackbar',
  StreakMaintainedModalMessage: 'streak_maintained_cp_modal',
  WatchStreaksProgress: 'watch_streaks_progress',
  WatchStreaksIconExpanded: 'watch_streaks_icon_expanded',
  LeftNavActiveStreak: 'left_nav_active_streak',
  LeftNavSaveYourStreak: 'left_nav_save_your_streak',
} as const;
export type WatchStreakElement = ValueOf<typeof WatchStreakElement>;

export const WatchStreakCTAAction = {
  ClickShare: 'click_share',
  Dismiss: 'dismiss',
  ProgressBarDismiss: 'progress_bar_dismiss',
  Click: 'click',
  ToggleOn: 'toggle_on',
  ToggleOff: 'toggle_off',
} as const;
export type WatchStreakCTAAction = ValueOf<typeof WatchStreakCTAAction>;

interface StreakEvent {
  channel_id?: string | null;
  watch_streak_current?: number;
  watch_streak_next_milestone?: number;
  watch_streak_element: WatchStreakElement;
}

const placeOf = ({ channel_id }: StreakEvent) => ({
  channel_id: channel_id ?? '',
  location: pageTracking.getLastPageview()?.location ?? '',
});

export function trackWatchStreakImpression(event: StreakEvent & { watch_streak_sharable?: boolean }): void {
  pageTracking.track('watch_streak_impression', { ...event, ...placeOf(event) });
}

export function trackWatchStreakInteraction(
  event: StreakEvent & { watch_streak_cta_action: WatchStreakCTAAction },
): void {
  pageTracking.track('watch_streak_interaction', {
    ...event,
    ...placeOf(event),
    watch_streak_current: event.watch_streak_current ?? 0,
    watch_streak_next_milestone: event.watch_streak_next_milestone ?? 0,
  });
}
