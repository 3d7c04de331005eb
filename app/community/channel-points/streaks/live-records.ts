import { useEffect } from 'react';
import { create } from 'zustand';
import { parseInteger } from '#app/platform';
import type { StreakRecoveredMessage, WatchStreakMessage } from '#app/pubsub';
import { MilestoneShareStatus, WatchStreakMissedStreamState } from './query';

export interface LiveStreakMilestone {
  forChannelID: string;
  milestoneID: string;
  count: number;
  threshold: number;
  copoBonus: number;
  shareStatus: string;
  hasReset: boolean;
}

interface StreakRecoveryRecord {
  forChannelID: string;
  recoveredBroadcastIDs: string[];
  count: number | null;
}

/** What push messages have reported about one streak. */
export interface LiveRecords {
  milestone?: LiveStreakMilestone;
  recovery?: StreakRecoveryRecord;
}

export const withWatchStreak = (
  records: LiveRecords,
  forChannelID: string,
  { data }: WatchStreakMessage,
): LiveRecords => ({
  ...records,
  milestone: {
    forChannelID,
    milestoneID: data.milestone_id,
    count: parseInteger(data.watch_streak_value) ?? 0,
    threshold: data.watch_streak_threshold,
    copoBonus: data.watch_streak_reward,
    shareStatus: data.share_status,
    hasReset: data.watch_streak_reset,
  },
});

export function withRecovery({ milestone }: LiveRecords, { data }: StreakRecoveredMessage): LiveRecords {
  const count = parseInteger(data.watch_streak_value);
  const recoveredBroadcastIDs = data.missed_streams
    .filter(({ status }) => status.toUpperCase() === WatchStreakMissedStreamState.RECOVERED)
    .flatMap(({ broadcastIDs }) => broadcastIDs);
  return {
    milestone: milestone && { ...milestone, count: count ?? milestone.count },
    recovery: { forChannelID: data.channel_id, recoveredBroadcastIDs, count },
  };
}

/** Answers don't tell of a reset: one that a message has reported lasts until an answer has another count. */
function milestoneAfter(live: LiveStreakMilestone, answered: LiveStreakMilestone | null) {
  if (!answered) return live.hasReset ? live : undefined;
  return { ...answered, hasReset: live.hasReset && answered.count === live.count };
}

/** Brings the records up to an answer that is newer than the messages. */
export const withAnswer = (
  { milestone, recovery }: LiveRecords,
  answered: LiveStreakMilestone | null,
): LiveRecords => ({
  milestone: milestone && milestoneAfter(milestone, answered),
  recovery: recovery && { ...recovery, count: answered?.count ?? null },
});

const NO_RECORDS: LiveRecords = {};
const useRecordsByKey = create<Record<string, LiveRecords | undefined>>(() => ({}));
const readerCounts = new Map<string, number>();

export function updateLiveRecords(key: string, update: (records: LiveRecords) => LiveRecords): void {
  useRecordsByKey.setState((all) => ({ [key]: update(all[key] ?? NO_RECORDS) }));
}

export function markLiveMilestoneShared(milestoneID: string): void {
  for (const [key, records] of Object.entries(useRecordsByKey.getState())) {
    if (records?.milestone?.milestoneID !== milestoneID) continue;
    const milestone = { ...records.milestone, shareStatus: MilestoneShareStatus.SHARED };
    useRecordsByKey.setState({ [key]: { ...records, milestone } });
  }
}

/**
 * The records of one viewer in one channel, kept until their last reader unmounts. Readers share them because only a
 * push message reports a reset, and the tray's footer usually mounts after it.
 */
export function useLiveRecords(key: string): LiveRecords {
  useEffect(() => {
    readerCounts.set(key, (readerCounts.get(key) ?? 0) + 1);
    return () => {
      const remaining = (readerCounts.get(key) ?? 1) - 1;
      if (remaining > 0) return void readerCounts.set(key, remaining);
      readerCounts.delete(key);
      useRecordsByKey.setState(({ [key]: _dropped, ...kept }) => kept, true);
    };
  }, [key]);
  return useRecordsByKey((all) => all[key] ?? NO_RECORDS);
}
