/*
 * Answers questions about the current viewer's watch streaks from the stored state, and passes a
 * request to share a milestone on to the action that says it in chat.
 */
import type { Resolvers } from '../../part';
import { shareMilestone } from './actions';
import { bonusOf, missedStreamsOf, shareStatusOf, streakOf, streaksOf, thresholdOf } from './state';

export const resolvers: Resolvers = {
  Query: {
    batchGetWatchStreaks: (_source, _args, { world, viewer }) => streaksOf(world, viewer),
    // Recovered broadcasts are listed as well, with their own state; a streak that missed nothing
    // adds no entry.
    suspendedWatchStreaks: (_source, _args, { world, viewer }) =>
      streaksOf(world, viewer).flatMap(missedStreamsOf),
    channelViewerMilestoneSettings: (_source, { channelID }, { viewer }) =>
      viewer && {
        id: `${channelID}:${viewer.id}`,
        isWatchStreakOptOut: false,
        isInWatchStreakProgressExperiment: true,
      },
  },
  ChannelSelfEdge: {
    watchStreakMilestone({ user: channel }, _args, { world, viewer }) {
      const streak = streakOf(world, viewer, channel);
      if (!streak) return { state: 'NONE' };
      const missedStreams = missedStreamsOf(streak);
      // Null after a recovery and undefined if nothing was missed. Both make the state ACTIVE
      // below.
      const expiresAt = missedStreams[0]?.expiresAt;
      return {
        watchStreakMilestone: {
          id: streak.milestoneId,
          value: String(streak.value),
          category: 'WATCH_STREAK',
          shareStatus: shareStatusOf(streak),
        },
        watchStreakThreshold: thresholdOf(streak.value),
        watchStreakCopoBonus: bonusOf(streak.value),
        state: expiresAt ? 'SUSPENDED' : 'ACTIVE',
        missedStreams,
        expiresAt,
      };
    },
  },
  Mutation: {
    shareViewerMilestone(_source, { input }, { service, world, viewer }) {
      const channel = world.users.get(input.channelID);
      // Without a viewer or a known channel the request is refused here, as shareMilestone needs
      // both. An undefined code means success and leaves the error undefined.
      const code = viewer && channel ? shareMilestone(service, viewer, channel, input) : 'FORBIDDEN';
      return { error: code && { code } };
    },
  },
};
