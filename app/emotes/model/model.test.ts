/*
 * Checks the model's pure functions on small hand-made emotes, with no network and no rendering.
 * The emotes go through the real section, offer, history and popularity code, and the results are
 * reduced to strings of tokens, so that one comparison covers both membership and order. The
 * section tests chain the functions: sections are built first, then the locked previews worked out
 * from the offers are merged in.
 */
import { describe, expect, it } from 'vitest';
import { buildEmoteTokenMap } from '#app/chat';
import type { PickerEmote } from './emote-sets';
import { type EmoteHistory, recordSentEmotes, retrieveFrequentlyUsed } from './history';
import { type EmoteOffer, lockedEmotesOf, withFollowerEmotes } from './offers';
import { sortEmotesByPopularity } from './popularity';
import { buildEmoteSections, mergeLockedEmotesIntoSections } from './sections';

const TITLES = {
  channelPoints: 'Points',
  zelvane: 'Zelvane',
  unlocked: 'Unlocked',
  global: 'Global',
  legendary: 'Legendary',
};

/**
 * The id equals the token, and the set's name, avatar and login all derive from ownerID, so an
 * expected row can be read straight from the arguments.
 */
const emote = (token: string, type = 'GLOBALS', ownerID = 'global'): PickerEmote => ({
  id: token,
  token,
  type,
  ownerID,
  setID: ownerID,
  setName: ownerID,
  avatarURL: `${ownerID}.png`,
  ownerLogin: ownerID,
  modifierCodes: [],
});
const tokensOf = (emotes: readonly { token: string }[]) => emotes.map(({ token }) => token).join(' ');

describe('buildEmoteSections', () => {
  // Here pax comes before sable but is expected after it: its first emote is MEGA_COMMERCE, which
  // gives rank 2 + 1 = 3 against 2. The channel points emote belongs to orla, yet lands in 'cp'
  // because its type is checked before its owner.
  const emotes = [
    emote('g'),
    emote('n', 'NIMBO'),
    emote('z', 'ZELVANE'),
    emote('t', 'TROVIK'),
    emote('p', 'CHANNEL_POINTS', 'orla'),
    emote('c', 'COLLECTIONS'),
    emote('m', 'MEGA_COMMERCE', 'pax'),
    emote('m2', 'SUBSCRIPTIONS', 'pax'),
    emote('s', 'SUBSCRIPTIONS', 'sable'),
    emote('o', 'FOLLOWER', 'orla'),
  ];

  it('orders the sections, and gives only channels an avatar', () => {
    const sections = buildEmoteSections(emotes, TITLES, 'orla');
    expect(
      sections.map(({ id, title, avatarURL, emotes }) => [id, title, avatarURL, tokensOf(emotes)]),
    ).toEqual([
      ['cur', 'orla', 'orla.png', 'o'],
      ['other:sable', 'sable', 'sable.png', 's'],
      ['other:pax', 'pax', 'pax.png', 'm m2'],
      ['collectible', 'Legendary', null, 'c'],
      ['cp', 'Points', null, 'p'],
      ['zelvane', 'Zelvane', null, 'z t'],
      ['unlocked', 'Unlocked', null, 'n'],
      ['global', 'Global', null, 'g'],
    ]);
  });

  // Two overlaps matter: 'o' is already usable, and 'a' is in both tiers, so the locked previews
  // are f, a and b.
  const offers: EmoteOffer[] = [
    { kind: 'follow', emotes: [emote('o', 'FOLLOWER', 'orla'), emote('f', 'FOLLOWER', 'orla')] },
    { kind: 'subscribe', tier: '1000', emotes: [emote('a')] },
    { kind: 'subscribe', tier: '2000', emotes: [emote('a'), emote('b')] },
  ];

  // In lumi no emote belongs to the current channel, so 'o' moves to 'other:orla' and the previews
  // get a section of their own at the front.
  it.each([
    ['orla', 'cur', 'o f a b'],
    ['lumi', 'cur:locked-previews', 'f a b'],
  ])('puts the locked previews into the first section in %s', (channelId, id, tokens) => {
    const [first] = mergeLockedEmotesIntoSections(
      buildEmoteSections(emotes, TITLES, channelId),
      lockedEmotesOf(offers, emotes),
    );
    expect([first?.id, tokensOf(first?.emotes ?? [])]).toEqual([id, tokens]);
  });

  it('withFollowerEmotes unlocks only the follower emotes, each once', () => {
    // Only 'f' is missing from the follow offer, hence one more emote than before.
    const usable = withFollowerEmotes(emotes, offers);
    expect(usable).toHaveLength(emotes.length + 1);
    expect(tokensOf(lockedEmotesOf(offers, usable))).toBe('a b');
  });
});

describe('retrieveFrequentlyUsed', () => {
  const available = ['Thinkums', 'Grinny', 'Heartsie', 'own', 'late'].map((token) => emote(token));
  const byToken = buildEmoteTokenMap([...available, emote('elsewhere')]);

  it('ranks by uses, then by recency, then the recommended ones', () => {
    // The expected count of 2 for 'own' shows that 'OWN' is not counted with it. 'elsewhere' is in
    // the token map but not in the available list, so it must not be ranked.
    let history = recordSentEmotes({}, ' own word own OWN Heartsie elsewhere ', byToken, 1);
    history = recordSentEmotes(history, 'late', byToken, 2);
    expect(history.own?.uses).toBe(2);
    expect(tokensOf(retrieveFrequentlyUsed(history, available))).toBe('own late Heartsie Grinny Thinkums');
    expect(tokensOf(retrieveFrequentlyUsed(history, available, 2))).toBe('own late');
  });

  it('skips damaged entries, and counts their emotes from one again', () => {
    // The cast is needed because the history's type rules out such entries.
    const damaged = { a: null, b: 7, own: { token: 'own', uses: 'many' } } as unknown as EmoteHistory;
    expect(tokensOf(retrieveFrequentlyUsed(damaged, available))).toBe('Grinny Heartsie Thinkums');
    expect(recordSentEmotes(damaged, 'own', byToken, 1).own?.uses).toBe(1);
  });
});

it('sortEmotesByPopularity: popular, then prefix matches, then the rest; a rare id is not popular', () => {
  const emotes = [
    ...['aside', 'Zoom', 'zap', 'Clappo', 'Grinny'].map((token) => emote(token)),
    { id: '8801', token: 'Pogglet' },
  ];
  // Grinny (9800) and Clappo (6900) lead. 'Z' matches zap and Zoom whatever the case, and the
  // alphabet settles ties. Pogglet's id is rare, so its weight is 0 and it sorts last.
  expect(tokensOf(sortEmotesByPopularity(emotes, 'Z'))).toBe('Grinny Clappo zap Zoom aside Pogglet');
});
