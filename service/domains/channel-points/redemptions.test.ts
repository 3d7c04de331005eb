// @vitest-environment node
import { afterEach, beforeEach, expect, test } from 'vitest';
import { type Service, startService, VIEWER_TOKEN } from '../..';
import { createWorld, requireChannel, requireUser, type World } from '../../world';
import { pointsSettingsOf, walletOf } from '.';

let world: World;
let service: Service;
// State is kept per world, so a new world gives each test full balances, no booked transactions
// and fresh counts.
beforeEach(async () => {
  world = createWorld();
  service = await startService({ world });
});
afterEach(() => service.close());

/**
 * Sends the reward as it stands in the world, so the server finds no mismatch unless `changes`
 * overrides a field. Gives the error code, or undefined when the redemption succeeds.
 */
async function redeem(login: string, title: string, changes = {}): Promise<string | undefined> {
  const channel = requireChannel(world, login);
  const reward = pointsSettingsOf(world, channel).customRewards.find((each) => each.title === title);
  if (!reward) throw new Error(`No reward "${title}"`);
  const { id: rewardID, cost, zibsCost, prompt, pricingType } = reward;
  const input = {
    channelID: channel.id,
    rewardID,
    title,
    cost,
    zibsCost,
    prompt,
    pricingType,
    transactionID: 'a',
  };
  const query = `mutation ($input: RedeemCommunityPointsCustomRewardInput!) {
    redeemed: redeemCommunityPointsCustomReward(input: $input) { error { code } }
  }`;
  const response = await fetch(`${service.origin}/gql`, {
    method: 'POST',
    headers: { Authorization: `OAuth ${VIEWER_TOKEN}` },
    body: JSON.stringify({ query, variables: { input: { ...input, ...changes } } }),
  });
  return (await response.json()).data.redeemed.error?.code;
}

const balanceIn = (login: string) =>
  walletOf(world, requireUser(world, 'me'), requireChannel(world, login)).balance;

// Each row has to pass every check before the one it names. On orla, 'First!' starts with 1 of 1
// redeemed, and a cost of 1 differs from the real 150.
test.each([
  ['orla', 'Drink some water', { cost: 1 }, 'PROPERTIES_MISMATCH'],
  ['orla', 'First!', {}, 'MAX_PER_STREAM'],
  ['orla', 'Choose the next game', {}, 'FORBIDDEN'],
  ['orla', 'Fireworks', {}, 'INSUFFICIENT_BALANCE'],
  ['mabel', 'First!', {}, 'STREAM_NOT_LIVE'],
  ['captain_mundane', 'Drink some water', {}, 'USER_BANNED'],
])('%s refuses "%s" %o with %s', async (login, title, changes, code) => {
  expect(await redeem(login, title, changes)).toBe(code);
  // 840 is the starting balance, so a refusal has cost nothing.
  expect(balanceIn(login)).toBe(840);
});

test("a redemption is charged once per id, and the viewer's maximum holds until the next stream", async () => {
  expect(await redeem('orla', 'Say hello to me')).toBeUndefined();
  expect(await redeem('orla', 'Say hello to me')).toBe('DUPLICATE_TRANSACTION');
  // A new id gets past the duplicate check and meets the limit of one per viewer.
  expect(await redeem('orla', 'Say hello to me', { transactionID: 'b' })).toBe('MAX_PER_USER_PER_STREAM');
  // 840 - 80 = 760: one charge for three attempts.
  expect(balanceIn('orla')).toBe(760);
  // Going offline and live again triggers the reset that comes with a new stream.
  for (const isLive of [false, true]) world.setLive(requireChannel(world, 'orla'), isLive);
  // The id 'b' works now because its earlier refusal did not book it.
  expect(await redeem('orla', 'Say hello to me', { transactionID: 'b' })).toBeUndefined();
});
