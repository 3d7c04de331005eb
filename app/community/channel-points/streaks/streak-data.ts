import { useQuery } from '@apollo/client/react';
import { noop, parseInteger, type ViewerId } from '#app/platform';
import { type FactReader, streakRecovery, usePushedFact, watchStreak } from '#app/pubsub';
import {
  type LiveRecords,
  type LiveStreakMilestone,
  updateLiveRecords,
  useLiveRecords,
  withAnswer,
  withRecovery,
  withWatchStreak,
} from './live-records';
import {
  MilestoneShareStatus,
  WATCH_STREAK_MILESTONE_QUERY,
  type WatchStreakAnswer,
  WatchStreakMissedStreamState,
  WatchStreakState,
} from './query';

export interface WatchStreakData {
  /** Whether the streak can be shown. True without a `milestone` if the request failed or there is no count yet. */
  hasStreakData: boolean;
  /** True until the first response has arrived. */
  loading: boolean;
  /** The count of the next milestone; 0 when it is unknown. */
  threshold: number;
  milestone: LiveStreakMilestone | null;
  isSuspended: boolean;
  /** The missed broadcasts that can still save the streak. */
  missedBroadcastIDs: string[];
  /** The end of a suspended streak's recovery window. */
  expiresAt: string | null;
  refetch(): void;
}

function milestoneOf(
  answer: WatchStreakAnswer | undefined,
  recoveredCount: number | null = null,
): LiveStreakMilestone | null {
  const streak = answer?.channel?.self?.watchStreakMilestone;
  const fetched = streak?.watchStreakMilestone;
  const count = recoveredCount ?? parseInteger(fetched?.value);
  if (!fetched || count === null) return null;
  return {
    forChannelID: answer?.channel?.id ?? '',
    milestoneID: fetched.id,
    count,
    threshold: streak.watchStreakThreshold ?? 0,
    copoBonus: streak.watchStreakCopoBonus ?? 0,
    shareStatus: fetched.shareStatus ?? MilestoneShareStatus.UNKNOWN,
    hasReset: false,
  };
}

function selectMilestone(answer: WatchStreakAnswer | undefined, { milestone: live, recovery }: LiveRecords) {
  const fetched = milestoneOf(answer, recovery?.count);
  if (!live) return fetched;
  // The milestone may have been shared from another device since the message came.
  const isShared =
    fetched?.milestoneID === live.milestoneID && fetched.shareStatus === MilestoneShareStatus.SHARED;
  return isShared ? { ...live, shareStatus: MilestoneShareStatus.SHARED } : live;
}

function selectSuspension(answer: WatchStreakAnswer | undefined, { recovery }: LiveRecords) {
  const streak = answer?.channel?.self?.watchStreakMilestone;
  const missed = (streak?.missedStreams ?? [])
    .flatMap((stream) =>
      stream?.state === WatchStreakMissedStreamState.SUSPENDED ? (stream.broadcastIdentifiers ?? []) : [],
    )
    .map(({ id }) => id);
  const unsaved = missed.filter((id) => !recovery?.recoveredBroadcastIDs.includes(id));
  const isSaved = missed.length > 0 && unsaved.length === 0;
  const isSuspended = streak?.state === WatchStreakState.SUSPENDED && !isSaved;
  return {
    isSuspended,
    missedBroadcastIDs: isSuspended ? unsaved : [],
    expiresAt: streak?.expiresAt ?? null,
  };
}

/** The viewer's watch streak in a channel, kept current by push messages. Without both ids it reports no streak. */
export function useWatchStreakData(channelId: string | undefined, viewerId: ViewerId): WatchStreakData {
  const skip = !channelId || !viewerId;
  const query = useQuery(WATCH_STREAK_MILESTONE_QUERY, {
    variables: { channelID: channelId ?? '', shouldIncludeAllSuspendedStreaks: true },
    skip,
  });
  const key = `${viewerId}:${channelId}`;
  const records = useLiveRecords(key);

  // Neither message carries the streak's state, so each is followed by a reread.
  const listenerId = skip ? undefined : viewerId;
  const reader: FactReader<{ data?: WatchStreakAnswer }> = {
    query,
    newStreamOf: channelId,
    onReread: ({ data }) => updateLiveRecords(key, (before) => withAnswer(before, milestoneOf(data))),
  };
  usePushedFact(watchStreak(listenerId), {
    ...reader,
    fold(message, reread) {
      updateLiveRecords(key, (before) => withWatchStreak(before, channelId ?? '', message));
      reread();
    },
  });
  usePushedFact(streakRecovery(listenerId), {
    ...reader,
    fold(message, reread) {
      if (message.data.channel_id !== channelId) return;
      updateLiveRecords(key, (before) => withRecovery(before, message));
      reread();
    },
  });

  const isOff = skip || query.data?.channelViewerMilestoneSettings?.isWatchStreakOptOut === true;
  const answer = isOff ? undefined : query.data;
  const streak = answer?.channel?.self?.watchStreakMilestone;
  const milestone = isOff ? null : selectMilestone(answer, records);
  const isRunning = Boolean(streak?.state) && streak?.state !== WatchStreakState.NONE;
  return {
    hasStreakData: !isOff && (isRunning || Boolean(records.milestone) || Boolean(query.error)),
    loading: !skip && query.loading && !query.data,
    threshold: milestone?.threshold ?? streak?.watchStreakThreshold ?? 0,
    milestone,
    ...selectSuspension(answer, records),
    refetch: () => void query.refetch().catch(noop),
  };
}
