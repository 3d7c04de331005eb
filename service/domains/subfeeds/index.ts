import type { Domain } from '../../part';
import type { WorldGame } from '../../world';

const CATEGORY_IDS = ['7', '3', '21', '12'];

const COLLECTIONS = [
  { id: 'creative', name: 'Creative', categoryIds: ['13', '14', '15', '17'] },
  { id: 'strategy', name: 'Strategy', categoryIds: ['4', '10', '12'] },
  { id: 'stories', name: 'Story games', categoryIds: ['5', '6'] },
];

export interface SubfeedAttributes {
  categoryIDAllowlist?: string[];
  collectionIDAllowlist?: string[];
}

/** Whether a category passes a feed request's filter. */
export function isInSubfeed({ id }: WorldGame, attributes: SubfeedAttributes = {}): boolean {
  const { categoryIDAllowlist: categories, collectionIDAllowlist: collections } = attributes;
  if (categories?.length) return categories.includes(id);
  if (!collections?.length) return true;
  return COLLECTIONS.some((other) => collections.includes(other.id) && other.categoryIds.includes(id));
}

export const subfeeds: Domain = {
  title: 'Subfeeds',
  resolvers: {
    Query: {
      subfeeds(_source, { input: { feedLocation = 'LIVE' } }, { world }) {
        const edge = (key: string, name: string | undefined, locationAttributes?: SubfeedAttributes) => ({
          node: { id: `${feedLocation.toLowerCase()}-${key}`, name, feedLocation, locationAttributes },
        });
        const categories = CATEGORY_IDS.map((id) =>
          edge(id, world.games.get(id)?.displayName, { categoryIDAllowlist: [id] }),
        );
        const collections = COLLECTIONS.map(({ id, name }) =>
          edge(id, name, { collectionIDAllowlist: [id] }),
        );
        return {
          edges: [edge('all', 'For you'), ...collections.slice(0, 1), ...categories, ...collections.slice(1)],
        };
      },
    },
  },
  thingsToTry: [
    { title: 'Filter the feed', hint: 'Choose a chip on Live and another on Clips. Each tab keeps its own.' },
  ],
};
