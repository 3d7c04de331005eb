import { selectLiveSession, useFeedSelector } from '../../store';

/** The seconds that a card of the Live tab may play, or null without a limit. */
export const useWatchLimitSeconds = (): number | null =>
  useFeedSelector((state) => {
    const seconds = selectLiveSession(state)?.watchBehavior?.maxStreamWatchSeconds ?? 0;
    return seconds > 0 ? seconds : null;
  });
