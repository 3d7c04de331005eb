/*
 * Tests category lists at two levels: filters, hidden labels and refused input through direct
 * calls, and paging through a GraphQL client and its cache. Each test creates its own world, so
 * hidden labels or added streams don't leak into the next one.
 */
import { gql } from '@apollo/client';
import { expect, it } from 'vitest';
import { createServiceGraphQLClient } from '../../../test/kit/service';
import { createWorld, requireGame, requireUser } from '../../world';
import { contentSignalsOf, hiddenLabelsOf } from './content-preferences';
import { streamMany } from './stream-many';
import { categoryStreams, searchTags } from './streams';

/**
 * Pages of two keep the arithmetic simple: the length of a cached list shows how many pages were
 * joined.
 */
const STREAMS = gql`query ($after: Cursor, $options: GameStreamOptions) {
  game(slug: "just-chatting") { id streams(first: 2, after: $after, options: $options) { edges { cursor node { id } } } }
}`;

function crowdedWorld() {
  const world = createWorld();
  streamMany(world, 'just-chatting', 20);
  const game = (slug: string) => requireGame(world, slug);
  return { world, game };
}

it('categoryStreams filters a category’s streams by language and tag, and sorts them', () => {
  const { world, game } = crowdedWorld();
  const streams = categoryStreams(world, null, game('just-chatting'), {
    broadcasterLanguages: ['FR', 'DE'],
    freeformTags: ['cosy'],
    sort: 'VIEWER_COUNT_ASC',
  });
  // The streams come in order of viewers, so the languages are sorted before the comparison. The
  // order itself is checked next, against a sorted copy.
  expect(streams.map(({ language }) => language).sort()).toEqual(['DE', 'FR']);
  const counts = streams.map(({ viewersCount }) => viewersCount);
  expect(counts).toEqual(counts.toSorted((a, b) => a - b));
  // The search ignores case and accepts an unfinished word.
  expect(searchTags(world, 'SPEEDR').map(({ name }) => name)).toEqual(['Speedrun']);
});

it('categoryStreams hides labelled streams from the viewer who asked for that, and says so in the signals', () => {
  const { world, game } = crowdedWorld();
  const me = requireUser(world, 'me');
  hiddenLabelsOf(world).set(me.id, ['Gambling']);
  expect(categoryStreams(world, me, game('card-room'), {})).toEqual([]);
  // The signed-out viewer still sees the stream. This proves that the empty list above comes from
  // the preference and not from an empty category.
  expect(categoryStreams(world, null, game('card-room'), {})).toHaveLength(1);
  expect(contentSignalsOf(world, me, game('card-room')).isContentFiltered).toBe(true);
});

it.each([
  ['nothing', 5, 'No category'],
  ['chess', Number.NaN, 'whole number'],
])('stream-many refuses %s × %d', (slug, count, message) => {
  expect(() => streamMany(createWorld(), slug, count)).toThrow(message);
});

it('joinPages appends a next page to its own filter only, and a first page replaces the list', async () => {
  const { client } = createServiceGraphQLClient({ world: crowdedWorld().world });
  type Data = { game: { streams: { edges: { cursor: string }[] } } };
  // "network-only" sends every request to the service and still writes the answer to the cache.
  // With the default policy, the repeated first page would come from the cache, and nothing would
  // be replaced.
  const fetch = (variables: object) =>
    client.query({ query: STREAMS, variables, fetchPolicy: 'network-only' });
  // Reads the joined list from the cache without asking the service. It gives no "after", because
  // the pages of one filter share one list.
  const edges = (options: object) =>
    client.readQuery<Data>({ query: STREAMS, variables: { options } })?.game.streams.edges ?? [];
  const [options, other] = [{ sort: 'RECENT' }, { sort: 'VIEWER_COUNT' }];

  await fetch({ options });
  await fetch({ options: other });
  await fetch({ options, after: edges(options).at(-1)?.cursor });
  // Two pages of two make four for the first filter, while the other keeps its two.
  expect([edges(options).length, edges(other).length]).toEqual([4, 2]);

  // This cursor ends the list of four. Fetching the first page again cuts the list to two, so the
  // page after the old cursor no longer continues it and must not be appended: that would leave a
  // gap in the list.
  const staleCursor = edges(options).at(-1)?.cursor;
  await fetch({ options });
  await fetch({ options, after: staleCursor });
  expect(edges(options)).toHaveLength(2);
});
