import type { Domain } from '../../part';
import { perWorld, type World, type WorldUser } from '../../world';

const HOUR = 3_600_000;
const DAY = 24 * HOUR;

/** The reminders that are set, each as "<viewer id> <segment id>". */
const remindersOf = perWorld(() => new Set<string>());

const DAYS_AHEAD = [1, 2, 3, 4, 5];
const CANCELLED_DAY = 4;

/** A channel's schedule: if it has ever streamed, the next five evenings, of which one is cancelled. */
function segmentsOf(world: World, channel: WorldUser) {
  const today = Math.floor(world.now() / DAY);
  const game =
    channel.stream?.game ?? [...world.videos.values()].find(({ owner }) => owner === channel)?.game;
  if (!game) return [];
  return DAYS_AHEAD.map((ahead) => today + ahead).map((day) => ({
    id: `${channel.id}-${day}`,
    startAt: new Date(day * DAY + 19 * HOUR).toISOString(),
    endAt: new Date(day * DAY + 22 * HOUR).toISOString(),
    title: `An evening with ${channel.displayName}`,
    isCancelled: day === today + CANCELLED_DAY,
    categories: [game],
  }));
}

export const schedule: Domain = {
  title: 'Schedule',
  resolvers: {
    Channel: {
      schedule: (channel: WorldUser, _args, { world }) => ({
        id: channel.id,
        segments: segmentsOf(world, channel),
      }),
    },
    Schedule: { nextSegment: ({ segments }) => segments[0] },
    ScheduleSegment: {
      hasReminder: ({ id }, _args, { viewer, world }) => remindersOf(world).has(`${viewer?.id} ${id}`),
    },
    Mutation: {
      setScheduleReminder(_source, { input: { segmentID, shouldEnable } }, { viewer, world }) {
        if (!viewer) return { error: { code: 'FORBIDDEN' } };
        const channel = world.users.get(segmentID.split('-')[0]);
        if (!channel || !segmentsOf(world, channel).some(({ id }) => id === segmentID)) {
          return { error: { code: 'SEGMENT_NOT_FOUND' } };
        }
        remindersOf(world)[shouldEnable ? 'add' : 'delete'](`${viewer.id} ${segmentID}`);
        return { isEnabled: shouldEnable };
      },
    },
  },
};
