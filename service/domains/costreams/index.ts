/*
 * Models one co-stream with a fixed organizer and a set of participating logins that viewers can
 * join or leave. Only the logins are stored; roles, the ranking and the totals are worked out from
 * the live streams on each query. The mutations change that set, so the next query on any
 * participant's stream reflects it.
 */
import type { Domain, Resolver } from '../../part';
import { perWorld, requireChannel, type World, type WorldStream } from '../../world';

const ORGANIZER = 'kestrel';
const COSTREAMERS = [
  'fjord_and_co',
  'aoi_works',
  'bruna_corre',
  'null_nana',
  'giga_gustav',
  'two_left_thumbs',
  'arc_arcade',
];
/** Co-streamers that the service counts but doesn't list. */
const UNLISTED = 2;

/** The logins of the channels that take part. */
const costreamersOf = perWorld(() => new Set(COSTREAMERS));

/**
 * An offline channel counts as 0 viewers.
 */
const viewersOf = ({ stream }: { stream: WorldStream | null }) => stream?.viewersCount ?? 0;

/** Computed on request, so that a channel that goes offline leaves the roster. */
export function costreamOf(world: World, { broadcaster }: WorldStream) {
  const isOrganizer = broadcaster.login === ORGANIZER;
  // The organizer isn't in the set, so it needs its own test.
  if (!isOrganizer && !costreamersOf(world).has(broadcaster.login)) return null;
  const organizer = requireChannel(world, ORGANIZER);
  // Without a live organizer there is no co-stream for anyone, though the set keeps its members
  // for when the organizer returns.
  if (!organizer.stream) return null;
  // The spread makes a new array, so sorting leaves the set alone. The result runs from most to
  // fewest viewers.
  const topCostreamers = [...costreamersOf(world)]
    .map((login) => requireChannel(world, login))
    .filter(({ stream }) => stream)
    .sort((a, b) => viewersOf(b) - viewersOf(a));
  // The count adds the organizer and the unlisted channels: with seven live co-streamers it is 1 +
  // 7 + 2 = 10. The viewer total covers only the channels that are listed.
  return {
    role: isOrganizer ? 'ORGANIZER' : 'COSTREAMER',
    organizer,
    topCostreamers,
    costreamersCount: 1 + topCostreamers.length + UNLISTED,
    totalViewersCount: [organizer, ...topCostreamers].reduce((sum, user) => sum + viewersOf(user), 0),
  };
}

/** Joins or leaves the co-stream, which only a channel's owner may do. */
const setCostreaming =
  (joins: boolean): Resolver =>
  (_source, { input }, { world, viewer }) => {
    if (!viewer || viewer.id !== input.costreamerID) return { error: 'PERMISSION_DENIED' };
    const organizer = world.users.get(input.organizerID);
    if (organizer?.login !== ORGANIZER || !organizer.stream) return { error: 'NOT_AN_ORGANIZER' };
    // Only joining needs a live stream; a channel can leave after going offline.
    if (joins && !viewer.stream) return { error: 'COSTREAMER_OFFLINE' };
    const costreamers = costreamersOf(world);
    // Equal values mean that the channel is already in the requested state: a member who joins, or
    // a non-member who leaves.
    if (costreamers.has(viewer.login) === joins)
      return { error: joins ? 'ALREADY_COSTREAMING' : 'NOT_COSTREAMING' };
    costreamers[joins ? 'add' : 'delete'](viewer.login);
    return { costreamerStatus: joins ? 'ACTIVE' : 'INACTIVE' };
  };

export const costreams: Domain = {
  title: 'Co-streams',
  resolvers: {
    Stream: { costreamDetails: (stream, _args, { world }) => costreamOf(world, stream) },
    User: { activeCostreamDetails: ({ stream }, _args, { world }) => stream && costreamOf(world, stream) },
    Mutation: { startCostreaming: setCostreaming(true), stopCostreaming: setCostreaming(false) },
  },
  thingsToTry: [
    {
      title: 'Co-streamers and guests in the feed',
      hint: 'Scroll to Kestrel and tap "Co-Streaming"; the tag on Tamsin’s card lists her guests.',
    },
  ],
};
