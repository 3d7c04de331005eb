/*
 * Offers the chips that filter a feed, and decides which categories pass such a filter. Each chip
 * carries the attributes that `isInSubfeed` understands, so a client can send them back with a
 * feed request. The chips are built anew for each query from fixed lists of categories and
 * collections.
 */
import type { Domain } from '../../part';
import type { World, WorldGame } from '../../world';

const FEED_LOCATIONS = ['LIVE', 'CLIPS'];

const CATEGORY_IDS = ['7', '3', '21', '12'];

/**
 * Filters and chips use `id`, while `browsableCollection` looks for `slug`; the two differ for
 * "stories" and "story-games".
 */
const COLLECTIONS = [
  { id: 'creative', slug: 'creative', name: 'Creative', categoryIds: ['13', '14', '15', '17'] },
  { id: 'strategy', slug: 'strategy', name: 'Strategy', categoryIds: ['4', '10', '12'] },
  { id: 'stories', slug: 'story-games', name: 'Story games', categoryIds: ['5', '6'] },
];

export interface SubfeedAttributes {
  categoryIDAllowlist?: string[];
  collectionIDAllowlist?: string[];
}

/** Whether a category passes a feed request's filter. */
export function isInSubfeed({ id }: WorldGame, attributes: SubfeedAttributes = {}): boolean {
  const { categoryIDAllowlist: categories, collectionIDAllowlist: collections } = attributes;
  // A list of categories outranks one of collections, and an empty list counts as none. Without
  // either, each category passes.
  if (categories?.length) return categories.includes(id);
  if (!collections?.length) return true;
  // With the collection "strategy" allowed, category 4 passes and 7 doesn't.
  return COLLECTIONS.some((other) => collections.includes(other.id) && other.categoryIds.includes(id));
}

function subfeedsOf(world: World, feedLocation: string) {
  const subfeed = (key: string, name: string | undefined, locationAttributes?: SubfeedAttributes) => ({
    id: `${feedLocation.toLowerCase()}-${key}`,
    name,
    feedLocation,
    locationAttributes,
  });
  const categories = CATEGORY_IDS.map((id) =>
    subfeed(id, world.games.get(id)?.displayName, { categoryIDAllowlist: [id] }),
  );
  const collections = COLLECTIONS.map(({ id, name }) => subfeed(id, name, { collectionIDAllowlist: [id] }));
  // The first collection comes before the categories and the rest after them. LIVE gives live-all,
  // live-creative, live-7, live-3, live-21, live-12, live-strategy and live-stories.
  return [subfeed('all', 'For you'), ...collections.slice(0, 1), ...categories, ...collections.slice(1)];
}

export const subfeeds: Domain = {
  title: 'Subfeeds',
  resolvers: {
    Query: {
      subfeeds: (_source, { input: { feedLocation = 'LIVE' } }, { world }) => ({
        edges: subfeedsOf(world, feedLocation).map((node) => ({ node })),
      }),
      // The id begins with the feed's location, so the chips of both locations are built and
      // searched.
      subfeed: (_source, { input }, { world }) =>
        FEED_LOCATIONS.flatMap((location) => subfeedsOf(world, location)).find(({ id }) => id === input.id),
      browsableCollection: (_source, { input }) => COLLECTIONS.find(({ slug }) => slug === input.slug),
    },
  },
  thingsToTry: [
    { title: 'Filter the feed', hint: 'Choose a chip on Live and another on Clips. Each tab keeps its own.' },
  ],
};
