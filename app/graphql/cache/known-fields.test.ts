import { gql } from '@apollo/client';
import { InMemoryCache } from '@apollo/client/cache';
import { expect, it, vi } from 'vitest';
import { KnownFieldsCache } from './known-fields';

it('KnownFieldsCache writes a shared response once, and the same data again after a change', () => {
  const write = vi.spyOn(InMemoryCache.prototype, 'write');
  const cache = new KnownFieldsCache();
  const query = gql`
    query Name {
      name
    }
  `;
  const data = { name: 'before' };
  cache.deliver(() => {
    cache.writeQuery({ query, data });
    cache.writeQuery({ query, data });
  });
  expect(write).toHaveBeenCalledOnce();
  cache.writeQuery({ query, data: { name: 'after' } });
  cache.writeQuery({ query, data });
  expect(cache.readQuery({ query })).toEqual(data);
});
