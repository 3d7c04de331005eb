import type { Resolvers } from '../../part';
import type { World, WorldGame, WorldUser, WorldVideo } from '../../world';

const liveStreams = (world: World) => world.liveChannels().flatMap(({ stream }) => stream ?? []);

export const resolvers: Resolvers = {
  Query: {
    streams: (_source, _args, { world }) => liveStreams(world),
  },
  Game: {
    streams: (game, _args, { world }) => liveStreams(world).filter((stream) => stream.game === game),
    viewersCount: (game, _args, { world }) =>
      liveStreams(world).reduce((sum, stream) => sum + (stream.game === game ? stream.viewersCount : 0), 0),
    videos: (game, _args, { world }) => [...world.videos.values()].filter((video) => video.game === game),
    clips: (game, _args, { world }) => [...world.clips.values()].filter((clip) => clip.game === game),
    self: (game, _args, { viewer }) => viewer && { game },
  },
  Video: {
    lengthSeconds: (video: WorldVideo, _args, { world }) => world.lengthOf(video),
  },
  GameSelfConnection: {
    follow: ({ game }, _args, { viewer }) => {
      const followedAt = viewer && gamesOf(viewer).get(game.id);
      return followedAt && { followedAt };
    },
  },
  User: {
    videos: (user, _args, { world }) =>
      [...world.videos.values()]
        .filter(({ owner }) => owner === user)
        .sort((a, b) => String(b.recordedAt).localeCompare(String(a.recordedAt))),
    clips: (user, _args, { world }) =>
      [...world.clips.values()].filter(({ broadcaster }) => broadcaster === user),
  },
  Mutation: {
    followGame: (_source, { input }, { viewer, world }) => {
      if (viewer) gamesOf(viewer).set(input.gameID, new Date(world.now()).toISOString());
      return viewer && { game: world.games.get(input.gameID) };
    },
    unfollowGame: (_source, { input }, { viewer }) => {
      if (viewer) gamesOf(viewer).delete(input.gameID);
      return viewer && { follow: null };
    },
  },
};

/** Since when somebody follows a category, by its id. */
function gamesOf(viewer: WorldUser): Map<WorldGame['id'], string> {
  const games = (viewer.followedGames as Map<string, string> | undefined) ?? new Map();
  viewer.followedGames = games;
  return games;
}
