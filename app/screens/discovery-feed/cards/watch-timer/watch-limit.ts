import {
  type FeedStoreState,
  type FeedStoreTab,
  selectClipsSession,
  selectLiveSession,
  useFeedSelector,
} from '../../store';

const watchBehaviorOf = (state: FeedStoreState, tab: FeedStoreTab) =>
  (tab === 'live' ? selectLiveSession(state) : selectClipsSession(state))?.watchBehavior;

/** The seconds that a card of this tab may play, or null without a limit. */
export const useWatchLimitSeconds = (tab: FeedStoreTab = 'live'): number | null =>
  useFeedSelector((state) => {
    const seconds = watchBehaviorOf(state, tab)?.maxStreamWatchSeconds ?? 0;
    return seconds > 0 ? seconds : null;
  });

/** The seconds watched at which a card of this tab reports; null if the service names none. */
export const useWatchBreakpoints = (tab: FeedStoreTab): readonly number[] | null =>
  useFeedSelector(
    (state) => watchBehaviorOf(state, tab)?.watchFireBehavior?.watchInteractionIntervals ?? null,
  );
