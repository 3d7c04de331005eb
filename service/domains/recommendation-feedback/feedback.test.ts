import { gql } from '@apollo/client';
import { expect, it } from 'vitest';
import { ADD_RECOMMENDATION_FEEDBACK_MUTATION } from '#app/portal/report/feedback';
import { createServiceGraphQLClient } from '../../../test/kit/service';
import { createWorld, requireChannel } from '../../world';

const FEED = gql`{ feedItems(input: { limit: 50 }) { edges { node { ... on FeedStream { content { broadcaster { login } } } } } } }`;

it("keeps a channel out of the feed of the viewer who isn't interested, and refuses an unknown one", async () => {
  const world = createWorld();
  const clientOf = (viewer: string) => createServiceGraphQLClient({ world, viewer }).client;
  const send = (itemID: string) =>
    clientOf('me').mutate({
      mutation: ADD_RECOMMENDATION_FEEDBACK_MUTATION,
      variables: { input: { category: 'NOT_INTERESTED', itemType: 'CHANNEL', itemID } },
    });
  const seesOrla = async (viewer: string) =>
    JSON.stringify((await clientOf(viewer).query({ query: FEED, fetchPolicy: 'no-cache' })).data).includes(
      '"orla"',
    );

  await send(requireChannel(world, 'orla').id);
  expect([await seesOrla('me'), await seesOrla('ada')]).toEqual([false, true]);
  await expect(send('nobody')).rejects.toThrow('No CHANNEL');
});
