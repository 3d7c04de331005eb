import { useApolloClient, useQuery } from '@apollo/client/react';
import { type ReactNode, useState } from 'react';
import * as v from 'valibot';
import { noop } from '#app/platform';
import { watchStreak } from '#app/pubsub/topics';
import { SnackbarItem, snackbarQueue } from '#web/core-ui/notices';
import { formatMessage, readPushData, usePageStore, usePendingAction, usePushedFact } from '#web/platform';
import { WatchStreakContext, type WatchStreakContextValue } from './context';
import { REWARD_LIST_QUERY, SHARE_MILESTONE_MUTATION } from './operations';

const STREAK_UPDATE = v.object({ milestone_id: v.string(), watch_streak_reset: v.nullish(v.boolean()) });

function showShareFailure(): void {
  const message = formatMessage("Couldn't share your watch streak. Try again.", { _: 'WatchStreakProvider' });
  snackbarQueue.addSnackbarToQueue(<SnackbarItem id="watch-streak-share" type="error" message={message} />);
}

/** Fills `WatchStreakContext` with the viewer's streak in a channel. Requests nothing while signed out. */
export function WatchStreakProvider({ channelID, children }: { channelID: string; children?: ReactNode }) {
  const client = useApolloClient();
  const userID = usePageStore((state) => state.currentUser?.id);
  const query = useQuery(REWARD_LIST_QUERY, {
    variables: { channelID },
    skip: !userID,
  });
  const { data, loading, error } = query;
  const [resetMilestoneID, setResetMilestoneID] = useState<string>();
  const [isFooterShown, setFooterShown] = useState(false);
  const [runAlone] = usePendingAction();
  const streak = data?.channel?.self?.watchStreakMilestone;
  const milestone = streak?.watchStreakMilestone ?? null;

  async function reload(): Promise<void> {
    if (userID) await query.refetch().catch(noop);
  }

  // A streak's push names no channel: only the milestone's id ties a reset to this one.
  usePushedFact({
    topic: watchStreak(userID).topic,
    fold(message, reread) {
      const update = readPushData(message, 'watch-streak', STREAK_UPDATE);
      if (update?.watch_streak_reset) setResetMilestoneID(update.milestone_id);
      if (update || message.type === 'streak-recovered') reread();
    },
    query,
  });

  async function share(message = ''): Promise<void> {
    if (!milestone) return;
    const input = { channelID, milestoneID: milestone.id, messageBody: message.trim() || undefined };
    const send = () => client.mutate({ mutation: SHARE_MILESTONE_MUTATION, variables: { input } });
    // If only the response was lost, the second request is refused with "ALREADY_SHARED".
    const response = await send()
      .catch(send)
      .catch(() => null);
    const result = response?.data?.shareViewerMilestone;
    if (result && (!result.error || result.error.code === 'ALREADY_SHARED')) await reload();
    else showShareFailure();
  }

  const value: WatchStreakContextValue = {
    hasWatchStreakReset: milestone !== null && milestone.id === resetMilestoneID,
    rewardListData: data,
    rewardListDataLoading: loading,
    hasLoadFailed: Boolean(error),
    refetchRewardListData: reload,
    watchStreakMilestone: milestone,
    shareMilestone: (message) => runAlone(() => share(message)),
    isWatchStreakRecovered: streak?.missedStreams?.some((missed) => missed?.state === 'RECOVERED') ?? false,
    showWatchStreakFooter: isFooterShown,
    toggleWatchStreakFooter: () => setFooterShown((isShown) => !isShown),
    resetWatchStreakFooter: () => setFooterShown(false),
  };
  return <WatchStreakContext.Context value={value}>{children}</WatchStreakContext.Context>;
}
