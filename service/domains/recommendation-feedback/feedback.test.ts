/*
 * Checks through the GraphQL service that feedback on a channel changes the feed of the viewer who
 * sent it and nobody else's. One world serves the whole test, so the feedback that one client
 * sends is there when another client asks. The steps depend on their order: the feedback has to be
 * filed before its id can be used to withdraw it.
 */
import { gql } from '@apollo/client';
import { expect, it } from 'vitest';
import { ADD_RECOMMENDATION_FEEDBACK_MUTATION } from '#app/portal/report/feedback';
import { createServiceGraphQLClient } from '../../../test/kit/service';
import { createWorld, requireChannel } from '../../world';

const FEED = gql`{ feedItems(input: { limit: 50 }) { edges { node { ... on FeedStream { content { broadcaster { login } } } } } } }`;
const WITHDRAW = gql`mutation ($feedbackID: ID!) { deleteRecommendationFeedback(input: { feedbackID: $feedbackID }) { feedbackID } }`;

it("keeps a channel out of the feed of the viewer who isn't interested until they withdraw that", async () => {
  const world = createWorld();
  const clientOf = (viewer: string) => createServiceGraphQLClient({ world, viewer }).client;
  // The viewer is always "me", so a difference between the feeds of "me" and "ada" comes from this
  // mutation.
  const send = (itemID: string) =>
    clientOf('me').mutate({
      mutation: ADD_RECOMMENDATION_FEEDBACK_MUTATION,
      variables: { input: { category: 'NOT_INTERESTED', itemType: 'CHANNEL', itemID } },
    });
  // The quotes in the search make it match a whole login and not a part of a longer one. Without
  // no-cache, Apollo could answer from its cache and hide a change in the service.
  const seesOrla = async (viewer: string) =>
    JSON.stringify((await clientOf(viewer).query({ query: FEED, fetchPolicy: 'no-cache' })).data).includes(
      '"orla"',
    );

  const { data } = await send(requireChannel(world, 'orla').id);
  expect([await seesOrla('me'), await seesOrla('ada')]).toEqual([false, true]);
  await expect(send('nobody')).rejects.toThrow('No CHANNEL');

  const feedbackID = data?.addRecommendationFeedback?.recommendationFeedback?.id;
  const withdraw = (viewer: string) =>
    clientOf(viewer).mutate({ mutation: WITHDRAW, variables: { feedbackID } });
  // This refusal must come before the owner withdraws, because afterwards the id is unknown to
  // everybody and the test would prove nothing about ownership.
  await expect(withdraw('ada')).rejects.toThrow('No feedback');
  await withdraw('me');
  expect(await seesOrla('me')).toBe(true);
});
