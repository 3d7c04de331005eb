import { gql } from '@apollo/client';
import { ApolloLink } from '@apollo/client/link';
import { of } from 'rxjs';
import { expect, it } from 'vitest';
import { createGraphQLClient } from '#app/graphql';
import { noop } from '#app/platform';
import { storeReviewState } from '#app/settings';
import { defaultStorageAdapter } from '#app/storage';
import { registerGqlInjectDevCli, registerStoreReviewDevCli } from '.';

const run = (surface: string, action: string, ...args: unknown[]) =>
  Reflect.get(globalThis, '__pemmaro')[surface][action](...args);

it('gql-inject nulls fields in a copy of the response, and logs hits and misses', async () => {
  registerGqlInjectDevCli();
  const data = { items: [{ node: { id: '1' } }, { node: { id: '2' } }] };
  const client = createGraphQLClient({
    credentials: { getToken: () => null, onRefused: noop },
    onTiming: noop,
    transport: new ApolloLink(() => of({ data, errors: [{ message: 'earlier' }] })),
  });
  expect(() => run('gql-inject', 'inject', 'Items', 'items.0')).toThrow('list of keys');
  run('gql-inject', 'inject', 'Items', ['items', 0, 'node']);
  run('gql-inject', 'inject', 'Items', ['items', 0, 'node', 'id']);
  run('gql-inject', 'inject', 'Other', ['items']);

  const query = gql('query Items { items { node { id } } }');
  const result = await client.query({ query, fetchPolicy: 'no-cache', errorPolicy: 'all' });
  expect(result.data).toEqual({ items: [{ node: null }, { node: { id: '2' } }] });
  expect(result.error).toMatchObject({
    errors: [{ message: 'earlier' }, { message: 'INJECTED:items.0.node', path: ['items', 0, 'node'] }],
  });
  expect(data.items[0]?.node).toEqual({ id: '1' });
  expect(run('gql-inject', 'inspect')).toMatchObject({
    hits: [{ operation: 'Items', path: 'items.0.node' }],
    misses: [{ operation: 'Items', path: 'items.0.node.id', reason: 'path-absent' }],
  });
  run('gql-inject', 'clear');
  expect(run('gql-inject', 'inspect')).toEqual({ injections: [], hits: [], misses: [] });
});

it('store-review waits for the stored state before it writes', async () => {
  const stored = { minutesWatched: 3, lastRequestedBuild: '7', lastDismissedAtMs: 1 };
  await defaultStorageAdapter().setItem(storeReviewState.name, JSON.stringify(stored));
  registerStoreReviewDevCli();
  expect(await run('store-review', 'setMinutes', '25')).toEqual({ ...stored, minutesWatched: 25 });
  expect(run('store-review', 'setMinutes', 'many').minutesWatched).toBe(25);
  expect(run('store-review', 'recordMinute').minutesWatched).toBe(26);
  expect(run('store-review', 'reset')).toEqual(storeReviewState.defaultValue);
});
