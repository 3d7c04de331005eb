import { expect, it } from 'vitest';
import { createServiceGraphQLClient } from '../../../../test/kit/service';
import {
  MWEB_SUBFEED_BY_ID_QUERY,
  MWEB_SUBFEED_CATEGORY_SLUG_QUERY,
  MWEB_SUBFEED_COLLECTION_SLUG_QUERY,
} from './lookups';

async function lookUp(category: string, collection: string, id: string) {
  const { client } = createServiceGraphQLClient();
  const responses = await Promise.all([
    client.query({ query: MWEB_SUBFEED_CATEGORY_SLUG_QUERY, variables: { slug: category } }),
    client.query({ query: MWEB_SUBFEED_COLLECTION_SLUG_QUERY, variables: { slug: collection } }),
    client.query({ query: MWEB_SUBFEED_BY_ID_QUERY, variables: { input: { id } } }),
  ]);
  return responses.map(({ data, error }) => error ?? data);
}

it('the MwebSubfeed queries find a category and a collection by slug, and a subfeed by id', async () => {
  expect(await lookUp('orchard-racer', 'story-games', 'clips-stories')).toMatchObject([
    { game: { id: '7' } },
    { browsableCollection: { id: 'stories' } },
    {
      subfeed: {
        name: 'Story games',
        feedLocation: 'CLIPS',
        locationAttributes: { categoryIDAllowlist: null, collectionIDAllowlist: ['stories'] },
      },
    },
  ]);
});

it('the MwebSubfeed queries answer null for an unknown slug or subfeed id', async () => {
  expect(await lookUp('unknown', 'unknown', 'live-unknown')).toEqual([
    { game: null },
    { browsableCollection: null },
    { subfeed: null },
  ]);
});
