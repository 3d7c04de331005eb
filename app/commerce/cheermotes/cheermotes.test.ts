import { expect, it } from 'vitest';
import type { CheermoteTier } from '#app/chat';
import {
  buildCheermoteArtIndex,
  type CheerConfig,
  type CheerOption,
  type CheerRules,
  encodeQuickCheerTapAmounts,
  filterCheerOptionsByCheerMinimum,
  flattenCheermotes,
  resolveCheermoteTokenImages,
  selectPaletteCheerOptions,
  validateCheer,
} from '.';
import { NO_TOKEN_IMAGES } from './art';

const node = (prefix: string, type: string, ...amounts: number[]) => ({
  id: prefix,
  prefix,
  type,
  tiers: amounts.map((zibs) => ({
    id: '',
    zibs,
    color: `c${zibs}`,
    images: null,
    canShowInZibsCard: zibs === 7 ? false : null,
  })),
});
const config: CheerConfig = {
  groups: [
    {
      templateURL: 'PREFIX/BACKGROUND/TIER.EXTENSION',
      nodes: [
        node('Odd', 'UNRANKED', 1),
        node('Cheer', 'DEFAULT', 1000, 1, 7, 100),
        node('Show', 'DISPLAY_ONLY', 1),
      ],
    },
  ],
  displayConfig: { order: ['CUSTOM', 'DEFAULT'], types: null, colors: null },
};
const options = flattenCheermotes(config, {
  cheerGroups: [{ templateURL: null, nodes: [node('Cheer', 'CUSTOM', 1), node('Own', 'CUSTOM', 1)] }],
});
const tokensOf = (list: readonly CheerOption[]) => list.map(({ token }) => token).join(' ');

it('selectPaletteCheerOptions orders options by type, appearance and amount, with Cheer first', () => {
  expect(tokensOf(options)).toBe('Own1 Cheer1 Cheer100 Cheer1000 Odd1 Show1');
  expect(options.slice(0, 2).map((option) => option.imageURLLightStatic)).toEqual([
    null,
    'cheer/light/1.png',
  ]);
  expect(tokensOf(selectPaletteCheerOptions(options))).toBe('Cheer1 Cheer100 Cheer1000 Own1 Odd1');
});

it.each([
  [500, 'Cheer500 Cheer1000', 'c100'],
  [100, 'Cheer100 Cheer1000', 'c100'],
  [2000, 'Cheer2000', 'c1000'],
])('filterCheerOptionsByCheerMinimum: a minimum of %i leaves %s', (minimum, tokens, color) => {
  const lifted = filterCheerOptionsByCheerMinimum(options, minimum).filter(
    ({ prefix }) => prefix === 'Cheer',
  );
  expect([tokensOf(lifted), lifted[0]?.color]).toEqual([tokens, color]);
});

const tiers = [1000, 100, 1].map(
  (zibs) => ({ zibs, imageURLDarkStatic: `dark${zibs}`, color: '' }) as CheermoteTier,
);
const rules: CheerRules = {
  cheerLookup: new Map([
    ['cheer', { prefix: 'Cheer', type: 'DEFAULT', tiers }],
    ['show', { prefix: 'Show', type: 'DISPLAY_ONLY', tiers }],
  ]),
  minimums: { cheerMinimumZibs: 20, emoteMinimumZibs: 10 },
  zibsBalance: 500,
  zibsEnabled: true,
  isOwnChannel: false,
};

it.each<[string, Partial<CheerRules>, object]>([
  ['CHEER400 hi cheer100', {}, { type: 'valid', zibs: 500 }],
  ['cheer501', {}, { errorType: 'zibs_unavailable', blocksSending: true }],
  ['cheer501', { zibsBalance: null }, { type: 'valid' }],
  ['cheer10', {}, { errorType: 'below_min' }],
  ['cheer100 cheer5', {}, { errorType: 'below_min_emote', zibs: 105 }],
  ['cheer100', { zibsEnabled: false }, { errorType: 'channel_ineligible', blocksSending: false }],
])('validateCheer: "%s" with %j', (text, changes, expected) => {
  expect(validateCheer(text, { ...rules, ...changes })).toMatchObject(expected);
});

it.each(['cheer0', 'cheer100!', 'xcheer100', 'show100', `cheer${'9'.repeat(20)}`])(
  '"%s" is no cheer',
  (text) => {
    expect(validateCheer(text, rules)).toBeNull();
  },
);

it('resolveCheermoteTokenImages gives each typed cheer the art of the tier that it reaches', () => {
  const index = buildCheermoteArtIndex(rules.cheerLookup, 'dark');
  expect(resolveCheermoteTokenImages('cheer99 CHEER5000 cheer0 cheer100x', index)).toEqual({
    cheer99: { url: 'dark1', imageCharCount: 5 },
    CHEER5000: { url: 'dark1000', imageCharCount: 5 },
  });
  expect(resolveCheermoteTokenImages('cheer1', buildCheermoteArtIndex(rules.cheerLookup, 'light'))).toBe(
    NO_TOKEN_IMAGES,
  );
});

it('encodeQuickCheerTapAmounts cuts amounts from the end until they fit', () => {
  expect([9, 1].map((max) => encodeQuickCheerTapAmounts([100, 200, 300], max))).toEqual(['[100,200]', '[]']);
});
