// @vitest-environment node
import { expect, onTestFinished, test } from 'vitest';
import { startService, VIEWER_TOKEN } from '../..';
import { createWorld, requireChannel, requireUser } from '../../world';

test.each([
  ['a channel that the viewer could follow', 'kestrel', true],
  ['a channel that banned the viewer', 'captain_mundane', false],
])('the follow nudge in %s', async (_where, login, shouldShow) => {
  // Each case changes the follows, so each gets a world of its own.
  const world = createWorld();
  const service = await startService({ world });
  // Registered before the assertions, so the server closes even when one of them fails.
  onTestFinished(() => service.close());
  const { id } = requireChannel(world, login);
  // A follow alone makes `shouldShow` false. If it stayed, the banned case could pass without the
  // ban being looked at.
  world.follows.get(requireUser(world, 'me').id)?.delete(id);

  const query = `{ user(id: "${id}") { channel { self { recommendedFollowNudge { shouldShow } } } } }`;
  // The resolver answers null without a viewer, so the request has to carry a token.
  const response = await fetch(`${service.origin}/gql`, {
    method: 'POST',
    headers: { Authorization: `OAuth ${VIEWER_TOKEN}` },
    body: JSON.stringify({ query }),
  });
  const { user } = (await response.json()).data;
  expect(user.channel.self.recommendedFollowNudge).toEqual({ shouldShow });
});
