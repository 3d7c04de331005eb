import { expect, it } from 'vitest';
import { createTestGraphQLClient } from '#test/kit';
import { addEmotesToChatEmoteSetsCache } from './cache-writers';
import { CHAT_EMOTE_SETS_QUERY, flattenEmoteSets } from './emote-sets';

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
  addEmotesToChatEmoteSetsCache(cache, '900', [emote('A', 'new')], owner);
  addEmotesToChatEmoteSetsCache(cache, '900', [emote('C', 'new')], null);
  const usable = flattenEmoteSets(cache.readQuery(request), 'Global');
  expect(usable.map(({ token, setName }) => `${token} ${setName}`)).toEqual([
    'B Global',
    'A Giver',
    'C Giver',
  ]);
});
