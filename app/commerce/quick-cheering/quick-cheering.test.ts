/*
 * Checks the pure parts of quick cheering: the ladder of amounts, the suggested bundle, static
 * image addresses and the countdown of a stack, along with the remembered amount, which lives in
 * module state.
 */
import { expect, it } from 'vitest';
import { CHANNEL, OTHER_CHANNEL, OTHER_VIEWER, VIEWER } from '#test/kit';
import {
  addFillTier,
  defaultTierZibs,
  getForYouZibsBundle,
  getSessionZibsValue,
  groupCheerOptions,
  holdPending,
  releasePending,
  saveSessionZibsValue,
  toStaticCheermoteUrl,
} from '.';

/**
 * The image is named after its amount, so a ladder entry such as 500:100 shows a tier of 500 with
 * the art of 100.
 */
const optionsOf = (amounts: number[]) =>
  amounts.map((amount) => ({
    prefix: 'Cheer',
    amount,
    imageURLDark: `${amount}`,
    imageURLLight: null,
    color: null,
  }));

// A minimum of 150 turns the 100 tier into 150 but keeps its art.
it.each([
  [[5000, 1, 1000, 100], 0, '1:1 100:100 500:100 1000:1000 5000:5000', 100],
  [[1, 100, 1000], 150, '150:100 500:100 1000:1000', 150],
  [[1, 100, 1000], 100, '100:100 500:100 1000:1000', 100],
  [[1, 100, 1000], 500, '500:100 1000:1000', 500],
  [[1, 100, 5000], 10_000, '10000:5000', 10_000],
  [[50, 150], 1, '50:50 150:150', 50],
  [[1000, 5000], 1, '1000:1000 5000:5000', 1000],
])('groupCheerOptions: tiers %j, minimum %i: (amount:art) %s', (amounts, minimum, ladder, byDefault) => {
  const groups = addFillTier(groupCheerOptions(optionsOf(amounts), minimum), minimum);
  expect(
    groups.map(({ tiers }) => tiers.map((tier) => `${tier.zibs}:${tier.imageURLDark}`).join(' ')),
  ).toEqual([ladder]);
  expect(groups.map(defaultTierZibs)).toEqual([byDefault]);
});

// The step from 95 to 96 moves on to the next size, 245.
it('getForYouZibsBundle covers the amount, up to the largest size', () => {
  expect([0, 95, 96, 11_500, 20_000].map(getForYouZibsBundle)).toEqual([95, 95, 245, 11_500, 11_500]);
});

// The '.gif' inside '.gift' must survive, as must the query.
it('toStaticCheermoteUrl changes only a final extension', () => {
  expect(toStaticCheermoteUrl('/a.gift/animated/1.gif?v=2')).toBe('/a.gift/static/1.png?v=2');
});

it.each([
  ['channel', VIEWER.id, OTHER_CHANNEL.id],
  ['viewer', OTHER_VIEWER.id, CHANNEL.id],
])('getSessionZibsValue remembers an amount until it is read for another %s', (_, viewerId, channelId) => {
  const read = () => getSessionZibsValue(VIEWER.id, CHANNEL.id, 100);
  // Saving needs a slot, and only a read claims one.
  read();
  saveSessionZibsValue(500);
  // Reading for someone else takes over the single slot, so the last read falls back to 100.
  expect([read(), getSessionZibsValue(viewerId, channelId, 100), read()]).toEqual([500, 100, 100]);
});

it('releasePending after a tap during the hold runs the full countdown', () => {
  const held = holdPending({ totalZibs: 1, tapAmounts: [1], startedAtMs: 0, heldSinceMs: null }, 1000);
  // The tap at 3000 is later than the hold at 1000, so the start becomes 3000 + 6000 - 3000 =
  // 6000. Without the tap it would be 5000, with one second already used.
  expect(releasePending({ ...held, startedAtMs: 3000 }, 6000).startedAtMs).toBe(6000);
});
