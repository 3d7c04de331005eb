/*
 * Displays the watch streak context and the channel's streak settings, with actions that call the
 * context's own functions or send tracking events. The streak and its reward list come from the
 * context, while only the settings are queried here.
 */
import { useQuery } from '@apollo/client/react';
import { use } from 'react';
import {
  trackWatchStreakImpression,
  trackWatchStreakInteraction,
  WATCH_STREAK_EXPERIMENT_QUERY,
  WatchStreakContext,
  WatchStreakCTAAction,
  WatchStreakElement,
} from '#web/features/community-points/watch-streaks';
import { Action, type SceneChannel, Section, Value } from '../../scene';
import { Row } from '../../specimen';

export function Streak({ channel }: { channel: SceneChannel }) {
  // The reward list is split off so that the displayed streak value leaves it out; its points are
  // shown separately.
  const { rewardListData, ...streak } = use(WatchStreakContext.Context);
  const { data } = useQuery(WATCH_STREAK_EXPERIMENT_QUERY, { variables: { channelID: channel.id } });
  const rewards = rewardListData?.channel?.communityPointsSettings?.earning?.watchStreakPoints;

  function sendEvents(): void {
    // Both events share these fields. A missing milestone counts as 0, a value of "7" becomes the
    // number 7, and a null threshold turns into undefined.
    const event = {
      channel_id: channel.id,
      watch_streak_current: Number(streak.watchStreakMilestone?.value ?? 0),
      watch_streak_next_milestone:
        rewardListData?.channel?.self?.watchStreakMilestone?.watchStreakThreshold ?? undefined,
      watch_streak_element: WatchStreakElement.ExpandedModal,
    };
    // Only the impression says whether the streak can be shared, and only the status CAN_SHARE
    // counts; without a milestone the comparison gives false.
    trackWatchStreakImpression({
      ...event,
      watch_streak_sharable: streak.watchStreakMilestone?.shareStatus === 'CAN_SHARE',
    });
    trackWatchStreakInteraction({ ...event, watch_streak_cta_action: WatchStreakCTAAction.Click });
  }

  return (
    <Section title="Watch streak">
      <Value name="streak" value={streak} />
      <Value name="streak rewards" value={rewards?.map(({ points }) => points).join(', ')} />
      <Value name="streak settings" value={data?.channelViewerMilestoneSettings} />
      <Row>
        <Action label="Share the milestone" run={() => streak.shareMilestone()} />
        <Action label="Reload the streak" run={streak.refetchRewardListData} />
        <Action label="Toggle the footer" run={streak.toggleWatchStreakFooter} />
        <Action label="Reset the footer" run={streak.resetWatchStreakFooter} />
        <Action label="Send the streak events" run={sendEvents} />
      </Row>
    </Section>
  );
}
