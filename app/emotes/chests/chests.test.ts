/*
 * Covers the chests' plain functions without rendering anything: cleaning the inventory's counts,
 * choosing the banner's chest, grouping a season's emotes and summing up a claim. Many inputs are
 * malformed or extreme, so the expected values show how such data is treated.
 */
import { describe, expect, it } from 'vitest';
import { buildClaimedEmoteSummary } from './claim';
import { buildLegendaryEmoteCollection, collectionCompletionPercent, UNGROUPED_KEY } from './collection';
import { chestBannerChestsFor, chestCountsFromInventory } from './counts';
import type { LegendarySeason } from './documents';

it('chestCountsFromInventory cleans the counts, caps the first-time chest and skips unknown types', () => {
  // 2.9 is rounded down to 2, -1 is raised to 0, three first-time chests are capped at 1, and
  // OTHER adds nothing.
  const entries = Object.entries({ PAID: 2.9, FREE: -1, FTUE: 3, OTHER: 4 });
  const counts = chestCountsFromInventory(
    entries.map(([chestType, unopenedCount]) => ({ chestType, unopenedCount })),
  );
  expect(counts).toEqual({ paidCount: 2, freeCount: 0, ftueCount: 1 });
  // Premium wins although there are more free chests. Its 3 is the two paid chests plus the
  // first-time one.
  expect(chestBannerChestsFor({ ...counts, freeCount: 5 })).toEqual({ tier: 'premium', count: 3 });
});

it('buildLegendaryEmoteCollection adds base emotes without counting them, and groups strangers last', () => {
  const entry = (token: string, tier: string, isOwned = false) => ({
    tier,
    isOwned,
    emote: { id: token, token },
  });
  // Stray is in no definition, OwlC comes without a tier, and the last entry has no emote and must
  // be skipped.
  const season = {
    id: 's',
    campaign: { id: 'c', name: 'Season', imageURL: '' },
    emotePool: [
      entry('Stray', 'RARE', true),
      entry('OwlC', 'UNKNOWN'),
      entry('OwlA', 'UNCOMMON', true),
      { tier: 'RARE', isOwned: true, emote: null },
    ],
  } as LegendarySeason;
  // OwlC gets its EPIC tier from its place in `variantTokens`, index 3. The pool lacks Owl, so it
  // can only come from `baseEmote`, and the collection without emotes must not appear in the
  // result.
  const definitions = [
    { name: 'Owl', variantTokens: ['Owl', 'OwlA', 'OwlB', 'OwlC'], baseEmote: { id: '1', token: 'Owl' } },
    { name: 'Empty', variantTokens: [] },
  ];
  const collection = buildLegendaryEmoteCollection(season, definitions);
  expect(
    collection?.groups.map(({ key, emotes }) => [
      key,
      ...emotes.map((one) => `${one.token} ${one.tier} ${one.isOwned}`),
    ]),
  ).toEqual([
    ['Owl', 'Owl UNKNOWN true', 'OwlA UNCOMMON true', 'OwlC EPIC false'],
    [UNGROUPED_KEY, 'Stray RARE true'],
  ]);
  // Stray and OwlA are owned and OwlC isn't; the added Owl isn't counted. Two of three is 66.7,
  // which rounds to 67.
  expect(collection && collectionCompletionPercent(collection)).toBe(67);
  expect(buildLegendaryEmoteCollection({ ...season, campaign: null })).toBeNull();
});

describe('buildClaimedEmoteSummary', () => {
  const claim = { results: [], duplicatesOpened: 0, craftingProgress: 0, dupesPerBonus: 0 };

  it('sorts the rarest first, and emotes without a tier last', () => {
    // The numbers 5, 3 and 1 become DIVINE, RARE and UNKNOWN. Null stays null and sorts even after
    // UNKNOWN.
    const results = [null, 1, 5, 3].map((tier) => ({ emoteID: '1', token: 'a', tier }));
    const tiers = buildClaimedEmoteSummary({ ...claim, results }).claimed.map(({ tier }) => tier);
    expect(tiers).toEqual(['DIVINE', 'RARE', 'UNKNOWN', null]);
  });

  // In the first row, progress went from 18 to 23 and passed 20, which earns one chest. In the
  // second, the start is held at 0, and 7 earns none. In the third, 10.9 counts as 10 and -2 gives
  // way to the default of 10, so the step from 9 to 10 earns one.
  it.each([
    [23, 5, 10, { bonusChestsEarned: 1, bonusChestDuplicates: 10, nextBonusChestProgress: 3 }],
    [7, 9, 10, { bonusChestsEarned: 0, nextBonusChestProgress: 7 }],
    [10.9, 1, -2, { bonusChestsEarned: 1, dupesPerBonus: 10 }],
  ])(
    'counts the bonus chests at a progress of %d after %d duplicates, with %d for each chest',
    (craftingProgress, duplicatesOpened, dupesPerBonus, summary) => {
      expect(
        buildClaimedEmoteSummary({ ...claim, craftingProgress, duplicatesOpened, dupesPerBonus }),
      ).toMatchObject(summary);
    },
  );
});
