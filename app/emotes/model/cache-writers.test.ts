/*
 * Checks how emotes are added to and removed from a channel's cached sets, both directly and
 * through parsed entitlement messages. Each test takes the cache of a new test client, seeds the
 * query for one channel, and reads the result back with that same query. The seeding has to come
 * first, because the writers leave an uncached channel alone.
 */
import { expect, it } from 'vitest';
import { userEmoteEntitlements } from '#app/pubsub';
import { createTestGraphQLClient } from '#test/kit';
import { addEmotesToChatEmoteSetsCache } from './cache-writers';
import { CHAT_EMOTE_SETS_QUERY, chatEmoteSetsOf, flattenEmoteSets } from './emote-sets';
import { applyEmoteEntitlements } from './entitlements';

/**
 * The id equals the token, so matching by either one finds the same emote.
 */
const emote = (token: string, setID: string) => ({
  id: token,
  token,
  setID,
  type: 'ZELVANE',
  assetType: null,
  modifierCodes: [],
});

it('addEmotesToChatEmoteSetsCache moves a token to its new set, and writes nothing for an uncached channel', () => {
  const { cache } = createTestGraphQLClient().client;
  const request = { query: CHAT_EMOTE_SETS_QUERY, variables: { channelID: '900' } };
  addEmotesToChatEmoteSetsCache(cache, '900', [emote('A', 'old')], null);
  expect(cache.readQuery(request)).toBeNull();

  // An empty list of sets is enough for the channel to count as cached: the writer needs the self
  // object, not an existing set.
  const data = {
    channel: {
      __typename: 'Channel',
      id: '900',
      self: { __typename: 'ChannelSelfEdge', id: '900', availableEmoteSets: [] },
    },
  };
  cache.writeQuery({ ...request, data });
  addEmotesToChatEmoteSetsCache(cache, '900', [emote('A', 'old'), emote('B', 'old')], null);
  const owner = { id: '7', login: 'giver', displayName: 'Giver', profileImageURL: null };
  // Takes A out of the old set, which keeps B, and creates the new set with this owner.
  addEmotesToChatEmoteSetsCache(cache, '900', [emote('A', 'new')], owner);
  // The new set exists by now, so C joins it and the null owner is ignored. That is why C is
  // expected under Giver.
  addEmotesToChatEmoteSetsCache(cache, '900', [emote('C', 'new')], null);
  const usable = flattenEmoteSets(cache.readQuery(request), 'Global');
  expect(usable.map(({ token, setName }) => `${token} ${setName}`)).toEqual([
    'B Global',
    'A Giver',
    'C Giver',
  ]);
  // A thousand emotes with an entry each would keep a phone busy for half a second.
  expect(Object.keys(cache.extract() as object).filter((id) => id.startsWith('Emote'))).toEqual([]);
});

it('addEmotesToChatEmoteSetsCache keeps the picture of a channel whose message brings none', () => {
  const { cache } = createTestGraphQLClient().client;
  const request = { query: CHAT_EMOTE_SETS_QUERY, variables: { channelID: '900' } };
  const owner = { id: '7', login: 'giver', displayName: 'Giver', profileImageURL: 'giver.png' };
  // The set has no emotes, since only its owner's picture matters here.
  const sets = [{ __typename: 'EmoteSet', id: 'old', emotes: [], owner: { __typename: 'User', ...owner } }];
  const self = { __typename: 'ChannelSelfEdge', id: '900', availableEmoteSets: sets };
  const channel = { __typename: 'Channel', id: '900', self };
  cache.writeQuery({ ...request, data: { channel } });
  // The message brings null for the picture. The two expected pictures are those of the seeded set
  // and of the new one, which takes it from the cached user.
  addEmotesToChatEmoteSetsCache(cache, '900', [emote('A', 'new')], { ...owner, profileImageURL: null });
  const pictures = chatEmoteSetsOf(cache.readQuery(request))?.map((set) => set.owner?.profileImageURL);
  expect(pictures).toEqual(['giver.png', 'giver.png']);
});

it('applyEmoteEntitlements gives the owner only to their own set, and drops a set that a revoke empties', () => {
  const { cache } = createTestGraphQLClient().client;
  const request = { query: CHAT_EMOTE_SETS_QUERY, variables: { channelID: '900' } };
  const self = { __typename: 'ChannelSelfEdge', id: '900', availableEmoteSets: [] };
  const channel = { __typename: 'Channel', id: '900', self };
  cache.writeQuery({ ...request, data: { channel } });
  function push(action: string, emotes: object[]) {
    const set = { id: 'own', owner: { id: '7', login: 'giver' }, emotes };
    // Using the parser makes the test cover the message format as well: A and B name no set, and
    // are expected under the id of the set around them.
    const message = userEmoteEntitlements('1').parser({ action, user_id: '1', emote_sets: [set] });
    if (message) applyEmoteEntitlements(cache, '900', message);
    return chatEmoteSetsOf(cache.readQuery(request))?.map(({ id, owner, emotes }) => [
      id,
      owner?.login,
      emotes?.length,
    ]);
  }
  const [a, b, c] = [
    { id: 'A', token: 'A' },
    { id: 'B', token: 'B' },
    { id: 'C', token: 'C', set_id: 'other' },
  ];
  // A and B end up in one set although C stands between them in the message. C names another set,
  // which gets no owner, hence the undefined login.
  expect(push('GRANT', [a, c, b])).toEqual([
    ['own', 'giver', 2],
    ['other', undefined, 1],
  ]);
  // B remains in the first set. C was the only emote of the other set, so that set disappears.
  expect(push('REVOKE', [a, c])).toEqual([['own', 'giver', 1]]);
});

it('applyEmoteEntitlements keeps the modifiers of emotes that are granted again', () => {
  const { cache } = createTestGraphQLClient().client;
  const request = { query: CHAT_EMOTE_SETS_QUERY, variables: { channelID: '900' } };
  const self = { __typename: 'ChannelSelfEdge', id: '900', availableEmoteSets: [] };
  const channel = { __typename: 'Channel', id: '900', self };
  cache.writeQuery({ ...request, data: { channel } });
  // Seeds Wave with a modifier. The grant below names it again without one, next to the new emote
  // Silver.
  addEmotesToChatEmoteSetsCache(cache, '900', [{ ...emote('Wave', 'subs'), modifierCodes: ['UP'] }], null);
  const emotes = ['Wave', 'Silver'].map((token) => ({ id: token, token }));
  const granted = { action: 'GRANT', user_id: '1', emote_sets: [{ id: 'subs', emotes }] };
  const message = userEmoteEntitlements('1').parser(granted);
  if (message) applyEmoteEntitlements(cache, '900', message);
  // Wave has to be skipped as already known. Writing it again would replace it with a copy that
  // has no modifiers.
  const usable = flattenEmoteSets(cache.readQuery(request), 'Global');
  expect(usable.map(({ token, modifierCodes }) => [token, ...modifierCodes])).toEqual([
    ['Wave', 'UP'],
    ['Silver'],
  ]);
});
