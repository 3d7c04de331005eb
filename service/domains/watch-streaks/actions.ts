/*
 * Turns a named event into a change of a viewer's watch streak and the messages that tell the app
 * about it. An action changes the stored streak first and publishes afterwards, because the
 * message is built from the streak as it then stands. Sharing a milestone is a separate path,
 * which answers with a refusal code where the actions throw.
 */
import { randomUUID } from 'node:crypto';
import { streakRecovery, watchStreak } from '#app/pubsub/topics';
import { eventLine } from '../../chat/lines';
import { admitMessage } from '../../chat/rules';
import type { ServiceContext } from '../../part';
import type { WorldUser } from '../../world';
import { SAMPLES, sendNotice } from '../callouts';
import { earnPoints } from '../channel-points';
import { bonusOf, type Streak, setStreak, shareStatusOf, streakOf, thresholdOf } from './state';

type StreakAction = (service: ServiceContext, viewer: WorldUser, channel: WorldUser) => void;

const STARTING_COUNT = 4;

/** Names a channel's past broadcast. The first is the latest, which its clips were cut from. */
export const broadcastIdOf = (channel: WorldUser, number = 1) => `broadcast-${channel.id}0${number}`;

/**
 * Threshold and reward belong to the milestone at or above the count: a count of 4 sends threshold
 * 5 and reward 450, and can't be shared yet.
 */
function publishStreak(service: ServiceContext, viewer: WorldUser, streak: Streak, hasReset = false): void {
  service.publish(watchStreak(viewer.id), {
    type: 'watch-streak',
    data: {
      milestone_id: streak.milestoneId,
      share_status: shareStatusOf(streak),
      watch_streak_value: String(streak.value),
      watch_streak_threshold: thresholdOf(streak.value),
      watch_streak_reset: hasReset,
      watch_streak_reward: bonusOf(streak.value),
    },
  });
}

const suspend: StreakAction = (service, viewer, channel) => {
  const { world } = service;
  // A viewer without a streak gets one of 4 first, so that there is something to suspend.
  const streak = streakOf(world, viewer, channel) ?? setStreak(world, viewer, channel, STARTING_COUNT);
  if (!streak.missed || streak.missed.isRecovered) {
    // The app announces a missed broadcast once, so a second suspension names another.
    const number = streak.missed?.broadcastId === broadcastIdOf(channel) ? 2 : 1;
    // Only the last missed broadcast is compared, so the numbers alternate: 1, then 2 after a
    // recovery, then 1 again.
    streak.missed = {
      broadcastId: broadcastIdOf(channel, number),
      missedAt: world.now(),
      isRecovered: false,
    };
  }
  publishStreak(service, viewer, streak);
};

const recover: StreakAction = (service, viewer, channel) => {
  const streak = streakOf(service.world, viewer, channel);
  if (!streak?.missed) throw new Error('The streak is not suspended');
  // The record stays, marked as recovered, because the next suspension reads its broadcast id to
  // name a different one.
  streak.missed.isRecovered = true;
  service.publish(streakRecovery(viewer.id), {
    type: 'streak-recovered',
    data: {
      channel_id: channel.id,
      watch_streak_value: String(streak.value),
      missed_streams: [
        { channel_id: channel.id, broadcast_ids: [streak.missed.broadcastId], status: 'RECOVERED' },
      ],
    },
  });
};

const milestone: StreakAction = (service, viewer, channel) => {
  // Adding one moves a streak that already stands on a milestone to the next: 4 gives 5, 5 gives
  // 7, 12 gives 15, and no streak gives 3.
  const threshold = thresholdOf((streakOf(service.world, viewer, channel)?.value ?? 0) + 1);
  // This replaces the streak, so the milestone has a new id and is unshared, and a missed
  // broadcast is forgotten.
  const streak = setStreak(service.world, viewer, channel, threshold);
  publishStreak(service, viewer, streak);
  earnPoints(service, { viewer, channel }, bonusOf(threshold), 'WATCH_STREAK');
  const content = JSON.stringify({
    milestone_id: streak.milestoneId,
    threshold,
    copoBonus: bonusOf(threshold),
  });
  sendNotice(service, viewer, {
    ...SAMPLES.streak,
    body: `You have watched ${threshold} streams in a row!`,
    action: { ...SAMPLES.streak.action, post_action_content: content },
  });
};

const reset: StreakAction = (service, viewer, channel) =>
  publishStreak(service, viewer, setStreak(service.world, viewer, channel, 1), true);

export const STREAK_EVENTS = new Map(Object.entries({ suspend, recover, milestone, reset }));

/** Says a reached milestone in chat, once. Returns the code of a refusal. */
export function shareMilestone(
  service: ServiceContext,
  user: WorldUser,
  channel: WorldUser,
  { milestoneID, messageBody }: { milestoneID: string; messageBody?: string | null },
): string | undefined {
  const { world } = service;
  const streak = streakOf(world, user, channel);
  // An id from a streak that has since been replaced ends here too.
  if (streak?.milestoneId !== milestoneID) return 'NOT_FOUND';
  if (streak.isShared) return 'ALREADY_SHARED';
  if (shareStatusOf(streak) !== 'CAN_SHARE') return 'FORBIDDEN';
  const text = messageBody || undefined;
  // A truthy answer from admitMessage is a refusal. It is asked before the streak is marked as
  // shared, so the viewer can try again with other words. Without text there is nothing to ask.
  if (text && admitMessage(service, { id: randomUUID(), user, channel, text })) return 'FORBIDDEN';
  streak.isShared = true;
  const { value } = streak;
  const params = { category: 'watch-streak', id: milestoneID, value, copoReward: bonusOf(value) };
  service.sayInChat(channel.login, eventLine(world, user, channel, 'viewermilestone', params, text));
}
