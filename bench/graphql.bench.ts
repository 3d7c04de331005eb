import { gql } from '@apollo/client';
import { createGraphQLClient } from '#app/graphql';
import { compare } from './harness';

const READS = 20_000;

const FEED = gql`query Feed { feed { id title broadcaster { id login self { isFollowed } } } }`;

const feed = Array.from({ length: 20 }, (_, index) => ({
  __typename: 'Stream',
  id: `${index}`,
  title: `Stream ${index}`,
  broadcaster: {
    __typename: 'User',
    id: `${index}`,
    login: `user-${index}`,
    self: { __typename: 'UserSelf', isFollowed: false },
  },
}));

const client = createGraphQLClient({ credentials: { getToken: () => null }, onTiming() {} });
client.writeQuery({ query: FEED, data: { feed } });

/** Reads the feed again and again, and one field of every stream in it, as a screen does. */
function countFollowed(read: () => { feed: typeof feed } | null): number {
  let count = 0;
  for (let reads = 0; reads < READS; reads++) {
    for (const { broadcaster } of read()?.feed ?? []) if (broadcaster.self.isFollowed) count++;
  }
  return count;
}

const plain = { feed };
await compare({
  name: `${READS.toLocaleString('en')} reads of 20 cached streams against a plain object`,
  ours: () => countFollowed(() => client.readQuery({ query: FEED })),
  baseline: () => countFollowed(() => plain),
});
