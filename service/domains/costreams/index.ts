import type { Domain } from '../../part';
import { requireChannel, type World, type WorldStream } from '../../world';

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

const viewersOf = ({ stream }: { stream: WorldStream | null }) => stream?.viewersCount ?? 0;

/** Computed on request, so that a channel that goes offline leaves the roster. */
function costreamOf(world: World, { broadcaster }: WorldStream) {
  const isOrganizer = broadcaster.login === ORGANIZER;
  if (!isOrganizer && !COSTREAMERS.includes(broadcaster.login)) return null;
  const organizer = requireChannel(world, ORGANIZER);
  if (!organizer.stream) return null;
  const topCostreamers = COSTREAMERS.map((login) => requireChannel(world, login))
    .filter(({ stream }) => stream)
    .sort((a, b) => viewersOf(b) - viewersOf(a));
  return {
    role: isOrganizer ? 'ORGANIZER' : 'COSTREAMER',
    organizer,
    topCostreamers,
    costreamersCount: 1 + topCostreamers.length + UNLISTED,
    totalViewersCount: [organizer, ...topCostreamers].reduce((sum, user) => sum + viewersOf(user), 0),
  };
}

export const costreams: Domain = {
  title: 'Co-streams',
  resolvers: { Stream: { costreamDetails: (stream, _args, { world }) => costreamOf(world, stream) } },
  thingsToTry: [
    {
      title: 'Co-streamers and guests in the feed',
      hint: 'Scroll to Kestrel and tap "Co-Streaming"; the tag on Tamsin’s card lists her guests.',
    },
  ],
};
