/*
 * Keeps one current story per creator and serves previews of them to the viewer. `seed` fills the
 * shelf when a world is set up, the queries read it, and the controls post stories or mark them as
 * seen. All of them work on the map from `storiesOf`, whose insertion order is the order of
 * posting.
 */
import type { Domain } from '../../part';
import { requireUser, type World, type WorldUser } from '../../world';
import { asksForAge } from '../age-verification';
import { postedRecapOf } from '../recaps';
import { postStory, previewOf, storiesOf } from './state';

export { previewOf, storiesOf };

/** Whether a channel has a recap that may play unasked, as the feed's row of recaps does. */
const hasOpenRecap = (world: World, viewer: WorldUser, creator: WorldUser): boolean =>
  postedRecapOf(world, creator)?.clips.every((clip) => !asksForAge(world, viewer, creator, clip)) ?? false;

/**
 * The order matters: stories are posted from left to right and listed newest first, so orla's
 * leads the shelf and minji_draws's ends it.
 */
const CREATORS = ['minji_draws', 'marlow', 'river_otis', 'pax', 'sable', 'juniper', 'orla'];
const SEEN_BY_ME = ['juniper', 'marlow'];

export const stories: Domain = {
  title: 'Stories',
  seed(world) {
    for (const [index, login] of CREATORS.entries()) {
      // Gives the stories 2, 3 or 4 segments in turn: minji_draws gets 2, marlow 3, river_otis 4,
      // and pax 2 again.
      const { seenBy } = postStory(world, requireUser(world, login), 2 + (index % 3));
      if (SEEN_BY_ME.includes(login)) seenBy.add(requireUser(world, 'me').id);
    }
  },
  resolvers: {
    Query: {
      storyPreviewsWithOrder(_source, { input: { limit = 20, offset = 0, hasRecap } }, { world, viewer }) {
        if (!viewer) return null;
        // Both filters run before the page is cut, so `limit` and `hasNextPage` count only stories
        // that the viewer can get. Reversing puts the newest first; whether a story has been seen
        // doesn't move it.
        const followed = [...storiesOf(world).values()]
          .filter(({ creator }) => world.follows.get(viewer.id)?.has(creator.id))
          .filter(({ creator }) => !hasRecap || hasOpenRecap(world, viewer, creator))
          .reverse();
        // With 7 stories and a limit of 3, offset 3 gives three previews and a next page, as 6 <
        // 7; offset 6 gives the last one and none after it.
        return {
          previews: followed.slice(offset, offset + limit).map((story) => previewOf(story, viewer)),
          hasNextPage: offset + limit < followed.length,
          isFresh: true,
        };
      },
      storyPreviewForChannel(_source, { channelID }, { world, viewer }) {
        const story = storiesOf(world).get(channelID);
        return story && viewer ? previewOf(story, viewer) : null;
      },
      // Viewers may create stories only as themselves, so another user's id gets an empty list.
      storiesCreationAccess: (_source, { userID }, { viewer }) => ({
        eligibilities: viewer?.id === userID ? ['STORY'] : [],
      }),
    },
  },
  controls: {
    'post-story': {
      about: "Somebody posts a story. The app asks again after the host's event storiesChanged.",
      example: { login: 'me' },
      run: ({ login }, { world }) => ({ id: postStory(world, requireUser(world, login)).id }),
    },
    'see-story': {
      about: "Somebody watches a story. The app asks again after the host's event storiesViewerClosed.",
      example: { login: 'me', creator: 'orla' },
      run({ login, creator }, { world }) {
        // A creator without a story is passed over, and the viewer's login isn't even looked up
        // then. Watching twice changes nothing, since `seenBy` is a set.
        storiesOf(world).get(requireUser(world, creator).id)?.seenBy.add(requireUser(world, login).id);
      },
    },
  },
  thingsToTry: [
    {
      title: 'The stories shelf',
      hint: 'Drag down at the top of the feed. Drag down again to refresh, or up to fold it.',
      as: 'me',
      before: [['post-story', { login: 'me' }]],
    },
    {
      title: 'Watch stories',
      hint: 'Tap a story on the shelf. The right side skips ahead, the left goes back, and holding pauses.',
      as: 'me',
    },
  ],
};
