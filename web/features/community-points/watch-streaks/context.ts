import { noop } from '#app/platform';
import { createNamedContext } from '#web/platform';
import type { RewardListData } from './operations';

export interface WatchStreakContextValue {
  hasWatchStreakReset: boolean;
  rewardListData?: RewardListData;
  rewardListDataLoading: boolean;
  /** Whether the reward list's last request failed. */
  hasLoadFailed: boolean;
  refetchRewardListData(): void;
  /** `value` is the streak's length, as text. */
  watchStreakMilestone: { id: string; value: string | null; shareStatus: string | null } | null;
  /** Shares the milestone to chat. A failure shows in a snackbar. */
  shareMilestone(message?: string): void;
  isWatchStreakRecovered: boolean;
  showWatchStreakFooter: boolean;
  toggleWatchStreakFooter(): void;
  resetWatchStreakFooter(): void;
}

export const WatchStreakContext = createNamedContext<WatchStreakContextValue>('WatchStreakContext', {
  hasWatchStreakReset: false,
  rewardListDataLoading: false,
  hasLoadFailed: false,
  refetchRewardListData: noop,
  watchStreakMilestone: null,
  shareMilestone: noop,
  isWatchStreakRecovered: false,
  showWatchStreakFooter: false,
  toggleWatchStreakFooter: noop,
  resetWatchStreakFooter: noop,
});
