import { selectClipsSession, selectLiveSession, useFeedSelector } from '../../store';

/** The seconds that a card of this tab may play, or null without a limit. */
export const useWatchLimitSeconds = (tab: 'live' | 'clips' = 'live'): number | null =>
  useFeedSelector((state) => {
    const session = tab === 'live' ? selectLiveSession(state) : selectClipsSession(state);
    const seconds = session?.watchBehavior?.maxStreamWatchSeconds ?? 0;
    return seconds > 0 ? seconds : null;
  });
