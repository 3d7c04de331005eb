import { renderHook, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { grantEmote, requireUser } from '../../../service/world';
import { PageProviders, setUpPage } from '../../platform/testing';
import {
  legendaryVariantTier,
  middleSourceOf,
  prepareEmoteSets,
  sortEmoteSuggestions,
  topEmoteUsage,
  useAvailableEmoteSets,
  useLegendaryEmoteSeason,
  validEmoteSets,
} from '.';

const { service, idOf } = setUpPage();
const wrapper = PageProviders;

it('prepareEmoteSets drops broken entries, and puts new emotes first and global sets last', () => {
  const sets = prepareEmoteSets(
    [
      {
        id: '33',
        emotes: [{ id: '9', token: '\\:-?\\)' }, null, { id: '10', token: 'constructor' }, { id: '11' }],
      },
      null,
      { id: '7' },
      { id: '500', emotes: [], owner: 'orla' },
    ],
    false,
  );
  expect(sets).toMatchObject([
    { id: '500', owner: 'orla' },
    { id: '33', emotes: [{ displayName: 'constructor' }, { displayName: ':)' }] },
  ]);
  expect(middleSourceOf(sets[1]?.emotes[0]?.srcSet ?? '')).toMatch(
    /\/emoticons\/v2\/10\/static\/light\/2\.0$/,
  );
});

it.each([
  ['KA', 'Grinny Wavvo kart Kazoo (o) constructor'],
  ['(', 'Grinny Wavvo (o) constructor kart Kazoo'],
])('sortEmoteSuggestions for "%s" gives %s', (prefix, expected) => {
  const emotes = ['constructor', 'Kazoo', 'Wavvo', '(o)', 'kart', 'Grinny'].map((token) => ({ token }));
  expect(sortEmoteSuggestions(emotes, prefix).map(({ token }) => token)).toEqual(expected.split(' '));
});

it("topEmoteUsage names only the service's global emotes", () => {
  const globals = service().context.world.emotes.filter(({ setID }) => setID === '0');
  expect(globals.map(({ token }) => token)).toEqual(expect.arrayContaining(Object.keys(topEmoteUsage)));
});

it("legendaryVariantTier prefers the service's tier to the table's", () => {
  expect(legendaryVariantTier('EPIC', '881011')).toBe('EPIC');
  expect(legendaryVariantTier('UNKNOWN', '881011')).toBe('UNCOMMON');
  expect(legendaryVariantTier(null, 'constructor')).toBe('UNKNOWN');
});

it('useLegendaryEmoteSeason groups the pool, and takes ownership from emote sets once they are cached', async () => {
  const { world } = service().context;
  grantEmote(world, requireUser(world, 'me'), '881012');
  for (const [type, count] of [
    ['PAID', 2],
    ['FTUE', 1],
    ['FREE', 4],
  ])
    service().control('chests', { type, count });
  const channelID = idOf('orla');
  const { result } = renderHook(() => useLegendaryEmoteSeason({ channelID, liveOwnership: true }), {
    wrapper,
  });
  await waitFor(() => expect(result.current.collection).toMatchObject({ ownedCount: 0, totalCount: 50 }));
  expect(result.current.unopenedChests).toEqual({ premiumCount: 3, freeCount: 4 });
  expect(result.current.collection?.groups[0]?.emotes.map(({ tier }) => tier)).toEqual([
    'UNCOMMON',
    'RARE',
    'EPIC',
    'DIVINE',
  ]);

  renderHook(() => useAvailableEmoteSets(channelID), { wrapper });
  await waitFor(() => expect(result.current.collection?.ownedCount).toBe(1));
});

it('useLegendaryEmoteSeason has no collection without a campaign', async () => {
  const { result } = renderHook(() => useLegendaryEmoteSeason({ channelID: idOf('plain_jane') }), {
    wrapper,
  });
  await waitFor(() =>
    expect(result.current).toMatchObject({ loading: false, isEligible: false, collection: null }),
  );
});

it('validEmoteSets drops broken sets and emotes, and keeps the order', () => {
  const wave = { id: '1', token: 'Wave' };
  const sets = [
    { id: '0', emotes: [null, { id: '2' }, wave] },
    null,
    { id: '5' },
    { emotes: [wave] },
    { id: '9', emotes: [] },
  ];
  expect(validEmoteSets(sets)).toEqual([
    { id: '0', emotes: [wave] },
    { id: '9', emotes: [] },
  ]);
});
