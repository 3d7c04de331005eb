/*
 * Resolves queries about streams and categories, and lets a viewer follow a category. Viewer
 * counts are summed from the live streams at each request, so nothing needs updating when a stream
 * changes. What somebody follows is kept on their user object, where `followedGamesOf` finds it
 * for the queries and mutations alike.
 */
import type { Resolvers } from '../../part';
import { liveStreams, type World, type WorldGame, type WorldUser, type WorldVideo } from '../../world';

/**
 * Streams match by the identity of the game object, not by its id, so a stream has to hold the
 * very object from `world.games`. A category without live streams counts 0.
 */
const viewersOf = (world: World, game: WorldGame) =>
  liveStreams(world).reduce((sum, stream) => sum + (stream.game === game ? stream.viewersCount : 0), 0);

/** All categories, the most watched first. */
export const gamesByViewers = (world: World): WorldGame[] =>
  [...world.games.values()].sort((a, b) => viewersOf(world, b) - viewersOf(world, a));

export const resolvers: Resolvers = {
  Query: {
    games: (_source, _args, { world }) => gamesByViewers(world),
    streams: (_source, _args, { world }) => liveStreams(world),
  },
  Game: {
    viewersCount: (game, _args, { world }) => viewersOf(world, game),
    // Passes the category on as the source from which `GameSelfConnection.follow` reads its id.
    // Without a viewer the whole field is null.
    self: (game, _args, { viewer }) => viewer && { game },
  },
  Video: {
    lengthSeconds: (video: WorldVideo, _args, { world }) => world.lengthOf(video),
  },
  GameSelfConnection: {
    follow: ({ game }, _args, { viewer }) => {
      const followedAt = viewer && followedGamesOf(viewer).get(game.id);
      return followedAt && { followedAt };
    },
  },
  Mutation: {
    followGame: (_source, { input }, { viewer, world }) => {
      // Following again replaces the earlier date with the world's present time.
      if (viewer) followedGamesOf(viewer).set(input.gameID, new Date(world.now()).toISOString());
      return viewer && { game: world.games.get(input.gameID) };
    },
    unfollowGame: (_source, { input }, { viewer }) => {
      if (viewer) followedGamesOf(viewer).delete(input.gameID);
      return viewer && { follow: null };
    },
  },
};

/** Since when somebody follows a category, by its id. */
export function followedGamesOf(viewer: WorldUser): Map<WorldGame['id'], string> {
  const games = (viewer.followedGames as Map<string, string> | undefined) ?? new Map();
  // Stores a newly made map on the user; without this the first follow would be lost with it.
  viewer.followedGames = games;
  return games;
}
