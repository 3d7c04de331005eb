/*
 * Checks how offer texts are parsed, how purchases count towards a flat reward, and how the
 * amounts are displayed. The shared offer gives 500 cents for every 5000 spent.
 */
import { expect, it } from 'vitest';
import {
  describeRewardOffer,
  formatRewardAmount,
  parseSpendableBalanceRewardConfig,
  pendingProgressCents,
  rewardDueCents,
} from '.';

const flat = (rewardUSDCents: number, spendUSDCents: number) =>
  ({ kind: 'flat', rewardUSDCents, spendUSDCents }) as const;
const offer = flat(500, 5000);

// Dollars are rounded to whole cents: 0.005 gives 0.5 and rounds up to 1, while 1.005 times 100
// falls just below 100.5 in floating point and gives 100.
it.each<readonly [string | null | undefined, object | null]>([
  [' 5_50 ', offer],
  ['0.005_1', flat(1, 100)],
  ['1.005_2', flat(100, 200)],
  ['0.1', { kind: 'percent', rate: 0.1 }],
  ...[undefined, null, ' ', '0', '-1', 'abc', 'Infinity', '5_', '_50', '0_50', '1_2_3'].map(
    (text) => [text, null] as const,
  ),
])('parseSpendableBalanceRewardConfig(%j) is %j', (text, expected) => {
  expect(parseSpendableBalanceRewardConfig(text)).toEqual(expected);
});

it('pendingProgressCents counts a purchase until it completes the block, and then rewardDueCents does', () => {
  // 1234 + 3766 is exactly 5000, which completes the block, so nothing is pending. A negative
  // purchase counts as 0.
  expect([1000, 3766, -5].map((cents) => pendingProgressCents(offer, 1234, cents))).toEqual([1000, 0, 0]);
  // 4800 + 300 fills one block and earns 500. Having granted 900 already gives 0, not -400.
  expect([0, 500, 900].map((granted) => rewardDueCents(offer, 4800, granted, 300))).toEqual([500, 0, 0]);
});

it('describeRewardOffer adds an estimate only for a usable other currency', () => {
  expect(describeRewardOffer(offer, 0.5, 1234, 'EUR')).toMatchObject({ remaining: '$37.66 (~€18.83)' });
  // A rate alone adds no estimate, since the currency stays USD. Spending exactly 5000 starts a
  // new block, so nothing remains to show.
  expect(describeRewardOffer(offer, 2, 5000)).toMatchObject({ reward: '$5.00', remaining: null });
  expect(describeRewardOffer({ kind: 'percent', rate: 0.1 })).toMatchObject({ rewardPercent: '10%' });
  expect(formatRewardAmount(500, 2, 'junk')).toBe('$5.00');
});
