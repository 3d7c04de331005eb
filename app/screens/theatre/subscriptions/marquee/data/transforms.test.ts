/*
 * Checks how the raw response becomes badges, colours and tier data. The fixtures hold just the
 * fields under test and are cast to the response type, so the compiler doesn't notice what they
 * lack.
 */
import { expect, it } from 'vitest';
import type { MarqueeResponse } from './query';
import { transformMarqueeData, transformTierMarqueeData } from './transforms';

const responseOf = (user: object) => ({ user }) as MarqueeResponse;
/**
 * Version 0 has no 4x image, which forces the fallback to 2x.
 */
const badge = (version: string, setID = 'subscriber') => ({
  setID,
  version,
  image1x: `${version}@1`,
  image2x: `${version}@2`,
  image4x: version === '0' ? null : `${version}@4`,
});

// Versions sort as numbers, so 3 comes before 12, and three are kept. With fewer, the last
// repeats: 3 and 6 give 3, 6, 6. Version 3000 alone gives nothing.
it.each([
  [['12', '2000', 'x', '3', '0', '24'], 3.5, ['0@2', '3@4', '12@4']],
  [['6', '3'], 1.5, ['3@2', '6@2', '6@2']],
  [['3'], 0.75, ['3@1', '3@1', '3@1']],
  [['3000'], 1, []],
])('transformMarqueeData: badges %j at pixel ratio %d show as %j', (versions, ratio, images) => {
  // The zibs badge would sort between 0 and 3, so it would show up if the set weren't checked.
  const broadcastBadges = [badge('1', 'zibs'), ...versions.map((version) => badge(version))];
  const data = transformMarqueeData(responseOf({ broadcastBadges }), ratio);
  expect(data?.badges.map(({ imageUrl }) => imageUrl)).toEqual(images);
});

it.each([
  ['00C853', '#00C853'],
  ['#00C853', '#00C853'],
  ['', '#9147FF'],
])('transformMarqueeData: the colour %j becomes %s', (primaryColorHex, brandColor) => {
  expect(transformMarqueeData(responseOf({ primaryColorHex }), 1)).toMatchObject({
    brandColor,
    avatarUrl: '',
  });
});

it('transformTierMarqueeData: counts every entry, modifies the middle cards, and gates GIFs by permission', () => {
  const response = responseOf({
    subscriptionProducts: [
      null,
      { tier: '2000', emotes: [{ id: 'replaced' }] },
      { tier: 'Custom', emotes: [{ id: 'ignored' }] },
      {
        tier: '2000',
        hasGifs: true,
        emotes: [null, 'a', 'b', 'c', 'd', 'e'].map((id) => ({ id })),
        emoteModifiers: [{ code: null }, { code: 'BW' }, { code: 'HF' }],
      },
    ],
  });
  const tiers = transformTierMarqueeData(response, true, 1.5);
  const idOf = (url: string) => /v2\/(.+)\/default\/dark\/2\.0$/.exec(url)?.[1];
  // The later product of tier 2000 replaces the earlier one. Entries with a null id or code still
  // count, hence 6 and 3.
  expect(tiers[2]).toMatchObject({ numEmotes: 6, numModifiers: 3, hasGifs: true });
  // Cards skip the null id and stop at four. The middle two take the first usable modifier, BW,
  // while the fallbacks stay unmodified.
  expect(tiers[2].emoteCards.map(({ url }) => idOf(url))).toEqual(['a', 'b_BW', 'c_BW', 'd']);
  expect(tiers[2].emoteCards.map(({ fallbackUrl }) => idOf(fallbackUrl))).toEqual(['a', 'b', 'c', 'd']);
  expect([tiers[1].numEmotes, tiers[3].numEmotes]).toEqual([0, 0]);
  expect(transformTierMarqueeData(response, false, 1)[2].hasGifs).toBe(false);
});
