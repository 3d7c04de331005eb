// @vitest-environment node
import { afterEach, beforeEach, expect, test } from 'vitest';
import { type Service, startService, VIEWER_TOKEN } from '../..';
import { createWorld, requireChannel, requireUser, type World } from '../../world';

let world: World;
let service: Service;
// Each test gets a new world, so balances and booked transactions don't carry over. The expected
// numbers rely on a starting balance of 1250.
beforeEach(async () => {
  world = createWorld();
  service = await startService({ world });
});
afterEach(() => service.close());

/**
 * Cheers as the viewer over HTTP and returns the error code, undefined if there is none, with the
 * balance after it.
 */
async function cheer(channel: string, content: string, zibs: number) {
  const query = `mutation ($input: SendCheerInput!) {
    sendCheer(input: $input) { currentUser { zibsBalance } validationError { code } }
  }`;
  // The id is fixed, so a second call within one test counts as a repeat of the first.
  const input = { id: 'same', targetID: requireChannel(world, channel).id, content, zibs };
  const response = await fetch(`${service.origin}/gql`, {
    method: 'POST',
    headers: { Authorization: `OAuth ${VIEWER_TOKEN}` },
    body: JSON.stringify({ query, variables: { input } }),
  });
  const { currentUser, validationError } = (await response.json()).data.sendCheer;
  return [validationError?.code, currentUser.zibsBalance];
}

// 1250 less 150 is 1100, and the repeat must leave it there.
test('sendCheer charges a repeated id once', async () => {
  expect(await cheer('orla', 'Cheer100 orla50', 150)).toEqual([undefined, 1100]);
  expect(await cheer('orla', 'Cheer100 orla50', 150)).toEqual([undefined, 1100]);
});

// Each row breaks one rule, and the balance must stay at 1250. The banned row passes the cheer's
// own checks and is refused by the room, which shows that charging comes after that verdict too.
test.each([
  ['orla', 'Cheer5000', 5000, 'INSUFFICIENT_BALANCE'],
  ['orla', 'Cheer1000', 100, 'INVALID_ZIBS_AMOUNT'],
  ['orla', 'Cheer10', 10, 'AMOUNT_BELOW_MIN_ZIBS'],
  ['captain_mundane', 'Cheer100', 100, 'USER_BANNED'],
  ['plain_jane', 'Cheer100', 100, 'CHANNEL_INELIGIBLE'],
])('sendCheer in %s refuses "%s" for %i with %s, free of charge', async (channel, content, zibs, code) => {
  // Matters only to the row that cheers 10, since the other orla rows fail for other reasons.
  service.control('cheer-minimum', { channel: 'orla', minimum: 50 });
  expect(await cheer(channel, content, zibs)).toEqual([code, 1250]);
});

// Both cheers share an id, so the goal may rise by 100 only; booking the second as well would give
// 3400.
test("a cheer moves the channel's Zibs goal once, and no other goal", async () => {
  await cheer('orla', 'Cheer100', 100);
  await cheer('orla', 'Cheer100', 100);
  const query = `{ user(login: "orla") { channel { goals { edges { node { id currentContributions } } } } } }`;
  const response = await fetch(`${service.origin}/gql`, { method: 'POST', body: JSON.stringify({ query }) });
  expect((await response.json()).data.user.channel.goals.edges).toEqual([
    { node: { id: 'orla-subs-goal', currentContributions: 47 } },
    { node: { id: 'orla-zibs-goal', currentContributions: 3300 } },
  ]);
});

// readCheermote doesn't know the prefix "Bonus", so the cheermotes add up to 0 instead of 100.
test('a display-only cheermote cheers nothing', async () => {
  expect(await cheer('orla', 'Bonus100', 100)).toEqual(['INVALID_ZIBS_AMOUNT', 1250]);
});

test('a cheer moves the chat badge in its channel only', async () => {
  // 950 plus 100 is 1050, which crosses the badge at 1000.
  service.control('zibs', { cheered: 950 });
  await cheer('orla', 'Cheer100', 100);
  const worn = (login: string) => world.badgesIn(requireUser(world, 'me'), requireChannel(world, login));
  expect(worn('orla')).toContain('zibs/1000');
  expect(worn('pax')).not.toContain('zibs/1000');
});
