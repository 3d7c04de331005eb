import type { Domain } from '../../part';
import { perWorld, type World, type WorldUser } from '../../world';

const HOUR = 3_600_000;
const DAY = 24 * HOUR;

/** "<viewer id> <segment id>" for each reminder that is set. */
const remindersOf = perWorld(() => new Set<string>());

/** Every channel announces the next three evenings. */
function segmentsOf(world: World, channel: WorldUser) {
  const today = Math.floor(world.now() / DAY);
  return [today + 1, today + 2, today + 3].map((day) => ({
    id: `${channel.id}-${day}`,
    startAt: new Date(day * DAY + 19 * HOUR).toISOString(),
    endAt: new Date(day * DAY + 22 * HOUR).toISOString(),
    title: `An evening with ${channel.displayName}`,
    isCancelled: false,
    categories: channel.stream ? [channel.stream.game] : [],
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
