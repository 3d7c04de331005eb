/*
 * Computes a channel's schedule afresh for each request from the world's clock, so no segments are
 * stored. Only two sets per world persist, the reminders and the cancellations, both built on
 * segment ids made of a channel id and a day number. The schedule field, the reminder mutation and
 * the control use the same computed list, so an id can get a reminder or be cancelled only while
 * its day is in that list.
 */
import type { Domain } from '../../part';
import { perWorld, requireUser, type World, type WorldUser } from '../../world';

const HOUR = 3_600_000;
const DAY = 24 * HOUR;

/** The reminders that are set, each as "<viewer id> <segment id>". */
const remindersOf = perWorld(() => new Set<string>());

/** The ids of the segments that were cancelled by the control. */
const cancelledOf = perWorld(() => new Set<string>());

const DAYS_AHEAD = [1, 2, 3, 4, 5];
const CANCELLED_DAY = 4;

/** A channel's schedule: if it has ever streamed, the next five evenings, of which one is cancelled. */
function segmentsOf(world: World, channel: WorldUser) {
  // Days are whole UTC days since the epoch, so an evening keeps its id from one day to the next.
  // If today is 20000, the list runs from 20001 to 20005, and 20004 is cancelled.
  const today = Math.floor(world.now() / DAY);
  const game =
    channel.stream?.game ?? [...world.videos.values()].find(({ owner }) => owner.id === channel.id)?.game;
  if (!game) return [];
  return DAYS_AHEAD.map((ahead) => today + ahead).map((day) => ({
    id: `${channel.id}-${day}`,
    startAt: new Date(day * DAY + 19 * HOUR).toISOString(),
    endAt: new Date(day * DAY + 22 * HOUR).toISOString(),
    title: `An evening with ${channel.displayName}`,
    isCancelled: day === today + CANCELLED_DAY || cancelledOf(world).has(`${channel.id}-${day}`),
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
      // Without a viewer the key starts with "undefined", which the mutation never stores, so the
      // answer is false.
      hasReminder: ({ id }, _args, { viewer, world }) => remindersOf(world).has(`${viewer?.id} ${id}`),
    },
    Mutation: {
      setScheduleReminder(_source, { input: { segmentID, shouldEnable } }, { viewer, world }) {
        if (!viewer) return { error: { code: 'FORBIDDEN' } };
        // The channel id is taken as the part before the first hyphen, so this lookup needs
        // channel ids that contain none.
        const channel = world.users.get(segmentID.split('-')[0]);
        const segment = channel && segmentsOf(world, channel).find(({ id }) => id === segmentID);
        if (!segment || segment.isCancelled) return { error: { code: 'SEGMENT_NOT_FOUND' } };
        remindersOf(world)[shouldEnable ? 'add' : 'delete'](`${viewer.id} ${segmentID}`);
        return { isEnabled: shouldEnable };
      },
    },
  },
  controls: {
    'cancel-stream': {
      about: 'Cancels the next stream of a schedule. Profiles that are open go on showing it.',
      example: { channel: 'orla' },
      run({ channel: login }, { world }) {
        // Skipping cancelled segments means that each further run cancels one more evening, until
        // none is left.
        const next = segmentsOf(world, requireUser(world, login)).find(({ isCancelled }) => !isCancelled);
        if (next) cancelledOf(world).add(next.id);
      },
    },
  },
};
