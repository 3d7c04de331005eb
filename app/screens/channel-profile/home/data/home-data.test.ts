import { expect, it } from 'vitest';
import { channelProfileShelfEmoteIDs } from './emote-pair';
import { channelProfileHomeData } from './home-data';
import type { HomeResponse } from './query';

const edgesOf = (...nodes: unknown[]) => ({ edges: nodes.map((node) => ({ node })) });
const endorsing = (...streams: unknown[]) => ({
  endorsedChannels: edgesOf(...streams.map((stream, id) => ({ id, owner: { id: `owner-${id}`, stream } }))),
});
const trailer = (updatedAt?: string) => ({
  channel: { trailer: { video: { id: 'trailer', self: { viewingHistory: { updatedAt } } } } },
});
const broadcasts = { broadcasts: edgesOf({ id: 'first' }, null, { id: 'second' }, { id: 'third' }) };
const everything = { ...trailer(), ...broadcasts, ...endorsing({ id: 'friend' }) };
const live = { stream: { id: 'live' } };

it.each([
  ['live', { ...everything, ...live }, false, ['live', 'trailer', 'first']],
  [
    'live, trailer watched',
    { ...everything, ...live, ...trailer('2030') },
    false,
    ['live', 'first', 'friend'],
  ],
  ['offline, to a newcomer', everything, true, ['trailer', 'first', 'friend']],
  ['offline, to a follower', everything, false, ['trailer', 'friend', 'first']],
  [
    'with a highlight',
    { ...broadcasts, highlights: edgesOf({ id: 'best' }) },
    true,
    ['first', 'best', 'second'],
  ],
  ['whose first endorsed channel is offline', endorsing(null, { id: 'friend' }), true, []],
])('channelProfileHomeData orders the hero of a channel: %s', (_name, user, isNew, ids) => {
  const data = channelProfileHomeData({ user } as unknown as HomeResponse, isNew, new Set());
  expect(data?.hero.map((item) => ('stream' in item ? item.stream : item.video).id)).toEqual(ids);
});

it.each([
  ['the viewer has blocked', new Set(['owner-0', 'rival'])],
  ['the viewer may have blocked', null],
])('channelProfileHomeData suggests nobody whom %s', (_whom, blockedIds) => {
  const streamerShelf = edgesOf({ id: 'rival' });
  const user = { ...endorsing({ id: 'friend' }), channel: { home: { shelves: { streamerShelf } } } };
  const data = channelProfileHomeData({ user } as unknown as HomeResponse, true, blockedIds);
  expect(data).toMatchObject({ hero: [], streamers: [] });
});

it('channelProfileHomeData collects emote sets without repeats or empty sets', () => {
  const set = (...ids: string[]) => ({ emotes: ids.map((id) => ({ id })) });
  const response = {
    channelEmotes: { localEmoteSets: [set('a', 'a', 'b'), set()] },
    user: { subscriptionProducts: [{ emoteGroups: [set('a')] }, null, { emoteGroups: null }] },
  };
  expect(channelProfileHomeData(response as unknown as HomeResponse, true, null)?.emoteSets).toEqual([
    ['a', 'b'],
    ['a'],
  ]);
});

it.each([
  [[], 0.3, [undefined, undefined]],
  [[['a']], 0.7, ['a', 'a']],
  [[['a', 'b', 'c']], 0.5, ['b', 'c']],
  [[['a', 'b', 'c']], 0.9, ['c', 'a']],
  [[['a'], ['x', 'y']], 0.25, ['a', 'y']],
])('channelProfileShelfEmoteIDs picks from the emote sets %j at %d', (sets, fraction, pair) => {
  expect(channelProfileShelfEmoteIDs(sets, fraction)).toEqual(pair);
});
