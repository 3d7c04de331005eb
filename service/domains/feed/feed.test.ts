/*
 * Checks that the feed holds back age-restricted channels by viewer. One world serves two viewers,
 * of whom just orla has passed the age workflow, and both read the live and the clip feed.
 */
import { gql } from '@apollo/client';
import { expect, it } from 'vitest';
import { createServiceGraphQLClient } from '../../../test/kit/service';
import { createWorld } from '../../world';
import { completeWorkflow, decideWorkflow, startWorkflow } from '../age-verification/workflows';

const FEED = gql`query ($at: String!) {
  feedItems(input: { limit: 200, feedLocation: $at }) {
    edges {
      node {
        ... on FeedStream { content { broadcaster { login } } }
        ... on FeedClip { content { ... on Clip { broadcaster { login } } } }
      }
    }
  }
}`;

it('the feed plays what asks for an age only to viewers who have proved theirs', async () => {
  const world = createWorld();
  // This variable holds the user orla; the viewer "me" queried below goes through no workflow
  // here.
  const me = world.channels().find(({ login }) => login === 'orla') ?? null;
  const workflow = startWorkflow(world, me);
  decideWorkflow(world, workflow, 'pass');
  completeWorkflow(world, me, workflow);

  const offered = async (viewer: string, at: string) => {
    const { client } = createServiceGraphQLClient({ world, viewer });
    const text = JSON.stringify((await client.query({ query: FEED, variables: { at } })).data);
    // The quotes make a login match as a whole string. Filtering a fixed list keeps the result's
    // order independent of the feed's.
    return ['dorothea', 'nightowl_nic', 'velvet_odds'].filter((login) => text.includes(`"${login}"`));
  };
  for (const at of ['LIVE', 'CLIPS']) {
    expect(await offered('me', at)).toEqual(['dorothea']);
    // velvet_odds is missing from both expectations, so the test also fails if proving an age
    // reveals that channel.
    expect(await offered('orla', at)).toEqual(['dorothea', 'nightowl_nic']);
  }
});
