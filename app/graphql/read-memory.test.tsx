import { gql, type InMemoryCache } from '@apollo/client';
import { expect, it, vi } from 'vitest';
import { createTestGraphQLClient, renderWithProviders } from '#test/kit';
import { useForgottenReads } from './read-memory';

const Screen = () => useForgottenReads() as undefined;

it('useForgottenReads frees the memory of reads after some visits, and keeps the records', async () => {
  const graphql = createTestGraphQLClient({});
  const cache = graphql.client.cache as InMemoryCache;
  const query = gql`query Title { user(login: "orla") { id title } }`;
  cache.writeQuery({ query, data: { user: { __typename: 'User', id: '1', title: 'Night race' } } });
  const records = cache.extract();
  const gc = vi.spyOn(cache, 'gc');
  for (let visit = 0; visit < 10; visit++)
    renderWithProviders(<Screen />, { graphql: graphql.client }).unmount();
  await vi.waitFor(() => expect(gc).toHaveBeenCalledOnce());
  expect(cache.extract()).toEqual(records);
});
