/*
 * Answers which videos and games a user follows, and whether a stream's thumbnail is blurred. The
 * two lists are private: for anyone but the viewer they come out empty, without an error.
 */
import type { Resolvers } from '../../part';
import type { WorldStream, WorldUser } from '../../world';
import { followedGamesOf, gamesByViewers } from '../streams';

const BLURRED_CHANNEL = 'velvet_odds';

export const resolvers: Resolvers = {
  User: {
    followedVideos(user: WorldUser, { types }: { types?: string[] }, { world, viewer }) {
      // Left undefined for another user, so the filter below drops every video. Omitting `types`
      // lets each broadcast type through, while an empty list lets none.
      const follows = user === viewer ? world.follows.get(user.id) : undefined;
      return [...world.videos.values()]
        .filter(
          ({ owner, broadcastType }) =>
            follows?.has(owner.id) && (types?.includes(String(broadcastType)) ?? true),
        )
        .sort((a, b) => String(b.publishedAt).localeCompare(String(a.publishedAt)));
    },
    followedGames: (user: WorldUser, _args, { world, viewer }) =>
      gamesByViewers(world).filter(({ id }) => user === viewer && followedGamesOf(user).has(id)),
  },
  Stream: {
    previewThumbnailProperties: ({ broadcaster }: WorldStream) => ({
      blurReason: broadcaster.login === BLURRED_CHANNEL ? 'BLUR_MATURE_CONTENT' : 'BLUR_NOT_REQUIRED',
    }),
  },
};
