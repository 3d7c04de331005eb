/*
 * Keeps, for each world, the second at which a viewer stopped watching a past broadcast, and
 * serves it as a list on the user and as a single position on a video. The seed and the control
 * write through the same function, and the resolvers read the result back by viewer id.
 */
import type { Domain } from '../../part';
import {
  perWorld,
  requireChannel,
  requireUser,
  type World,
  type WorldUser,
  type WorldVideo,
} from '../../world';

interface History {
  position: number;
  updatedAt: string;
}

/** Where and when each viewer left each past broadcast, the latest broadcast last. */
const positionsByViewer = perWorld(() => new Map<string, Map<string, History>>());

function leaveLatestVideo(world: World, viewer: WorldUser, channel: WorldUser, position: number): void {
  // The map's order decides: the first video stored for the channel counts as its latest.
  const video = [...world.videos.values()].find(({ owner }) => owner === channel);
  if (!video) throw new Error(`${channel.login} has no past broadcast`);
  const positions = positionsByViewer(world).get(viewer.id) ?? new Map<string, History>();
  // Setting an existing key would keep its old place in the map. Deleting it first moves the video
  // to the end, so the reversed list starts with the one left last.
  positions.delete(video.id);
  positions.set(video.id, { position, updatedAt: new Date(world.now()).toISOString() });
  positionsByViewer(world).set(viewer.id, positions);
}

export const viewingHistory: Domain = {
  title: 'Continue watching',
  // 754 seconds are 12 * 60 + 34, the 12:34 that the hint below promises.
  seed: (world) => leaveLatestVideo(world, requireUser(world, 'me'), requireChannel(world, 'mabel'), 754),
  resolvers: {
    User: {
      viewedVideos(user: WorldUser, { first = 10 }: { first?: number }, { world, viewer }) {
        // Another user's list comes back empty. The spread makes a copy, so reverse() leaves the
        // stored order alone.
        const positions = user === viewer ? [...(positionsByViewer(world).get(user.id) ?? [])] : [];
        const edges = positions.reverse().map(([id, history]) => ({ history, node: world.videos.get(id) }));
        return { edges: edges.slice(0, first) };
      },
    },
    // No time is kept with a position.
    ViewingHistory: { updatedAt: (_history, _args, { world }) => new Date(world.now()).toISOString() },
    Video: {
      self({ id }: WorldVideo, _args, { world, viewer }) {
        return viewer && { viewingHistory: positionsByViewer(world).get(viewer.id)?.get(id) };
      },
    },
  },
  controls: {
    'leave-video': {
      about: 'A viewer stops watching the latest past broadcast of a channel at this second.',
      example: { login: 'me', channel: 'orla', position: 1200 },
      // A position that is missing or not a number becomes 0.
      run: ({ login, channel, position }, { world }) =>
        leaveLatestVideo(
          world,
          requireUser(world, login),
          requireChannel(world, channel),
          Number(position) || 0,
        ),
    },
  },
  thingsToTry: [
    {
      title: 'Continue watching a past broadcast',
      hint: 'The seventh row of Live resumes at 12:34. Tap it to go on watching from there.',
    },
  ],
  flags: {
    'pemmaro-discovery-feed-continue-watching': true,
    'Continue-watching-VOD--Adjacent-Creators-on-FSF': 'cwvod6_aceclip10',
  },
};
