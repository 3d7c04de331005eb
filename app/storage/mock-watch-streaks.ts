/** Shows made-up watch streaks on the cards of the feed. */
export const MOCK_WATCH_STREAK_INDICATORS_FLAG = 'rn-debug-mock-watch-streak-indicators';

export interface MockWatchStreakIndicator {
  channelID: string;
  count: number;
}

const COUNTS = [3, 1, 12, 7, 150, 2, 1250];

export const buildMockWatchStreakIndicators = (
  channelIds: readonly string[],
): Map<string, MockWatchStreakIndicator> =>
  new Map(
    channelIds.map((channelID, at) => [
      channelID,
      { channelID, count: COUNTS[at % COUNTS.length] as number },
    ]),
  );
