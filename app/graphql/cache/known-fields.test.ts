import { gql } from '@apollo/client';
import { InMemoryCache } from '@apollo/client/cache';
import { expect, it, vi } from 'vitest';
import { KnownFieldsCache } from './known-fields';

it('KnownFieldsCache writes a shared response once, but the same data to each place and after a change', () => {
  const write = vi.spyOn(InMemoryCache.prototype, 'write');
  const cache = new KnownFieldsCache();
  const query = gql`
    query Name($of: ID) {
      name(of: $of)
    }
  `;
  const data = { name: 'before' };
  cache.deliver(() => {
    cache.writeQuery({ query, data });
    cache.writeQuery({ query, data });
  });
  expect(write).toHaveBeenCalledOnce();
  cache.deliver(() => {
    for (const of of ['a', 'b']) cache.writeQuery({ query, data, variables: { of } });
  });
  expect(cache.readQuery({ query, variables: { of: 'b' } })).toEqual(data);
  cache.writeQuery({ query, data: { name: 'after' } });
  cache.writeQuery({ query, data });
  expect(cache.readQuery({ query })).toEqual(data);
});
