import { beforeEach, expect, it, vi } from 'vitest';
import { noteServiceTime } from '#app/platform';
import { GET_PINNED_CHAT_QUERY, pinnedChat } from '#app/pubsub';
import { keepPin } from '../../../../service/domains/pins/actions';
import { castOf, examplePin } from '../../../../service/push/examples';
import { createWorld } from '../../../../service/world';
import { createServiceGraphQLClient } from '../../../../test/kit/service';
import { createEventsBarStore } from '../../events-bar';
import { createHighlightStackStore } from '../store';
import { payloadFromEvent, payloadFromQuery, pubsubFragmentsToBody } from './model';
import { createPinKeeper } from './pin-keeper';

type Keeper = ReturnType<typeof createPinKeeper>;

const AUTHORS = {
  msgID: 'm',
  msgSenderID: '2',
  senderDisplayName: 'Mira',
  pinnerID: '1',
  pinnerDisplayName: 'Orla',
};
const pin = (pinID: string, endsInMs?: number) =>
  payloadFromEvent(
    { ...AUTHORS, pinID, body: 'hi', sentAtMs: 0, endsAtMs: endsInMs && Date.now() + endsInMs },
    '1',
  );

const queried = (id: string) => (keeper: Keeper) => keeper.takeQueried(pin(id));
const pushed = (id: string, endsInMs?: number) => (keeper: Keeper) => keeper.takePushed(pin(id, endsInMs));
const unpinned = (id: string) => (keeper: Keeper) => keeper.remove(id);
const endless = (id: string) => (keeper: Keeper) => keeper.update(id, {});
const blocking =
  (...ids: string[]) =>
  (keeper: Keeper) =>
    keeper.hideAuthors(new Set(ids));
const later = () => void vi.advanceTimersByTime(1000);

beforeEach(() => void vi.useFakeTimers());

it.each<[string, ((keeper: Keeper) => void)[], string[]]>([
  ['a queried pin replaces a queried one', [queried('a'), queried('b')], ['pinned-b']],
  ['a pushed pin wins over a later query', [pushed('a'), queried('b')], ['pinned-a']],
  ['a push replaces any pin', [queried('a'), pushed('b')], ['pinned-b']],
  ['a late response does not undo an unpin', [unpinned('a'), queried('a')], []],
  ['a pin ends on time', [pushed('a', 1000), later], []],
  ['an ended pin never stays', [pushed('a', -1)], []],
  ['an update without an end cancels the removal', [pushed('a', 1000), endless('a'), later], ['pinned-a']],
  ['an update of another pin is ignored', [pushed('a', 1000), endless('b'), later], []],
  ['a pin leaves when its author is blocked', [pushed('a'), blocking('2')], []],
  ['a blocked author’s pin stays away', [blocking('2'), pushed('a', 1000), endless('a')], []],
  ['it is back after the block', [blocking('2'), queried('a'), blocking()], ['pinned-a']],
  ['others’ pins stay', [pushed('a'), blocking('1')], ['pinned-a']],
])('createPinKeeper: %s', (_, steps, ids) => {
  const stack = createHighlightStackStore(() => 'uuid');
  const bar = createEventsBarStore(() => 'uuid');
  const keeper = createPinKeeper({ stack, bar, announce: () => 'New pinned message!' });
  for (const step of steps) step(keeper);
  expect(stack.getState().highlights.map(({ id }) => id)).toEqual(ids);
  const { events, pendingEvents } = bar.getState();
  expect([...events, ...pendingEvents].map(({ id }) => id)).toEqual(ids);
});

it("pubsubFragmentsToBody drops a reply's mention and counts emotes in code points", () => {
  const emoticon = { emoticonID: '25' };
  const fragments = [
    { text: '@mira ' },
    { text: '🫖 ' },
    { text: '', emoticon },
    { text: 'Grinny', emoticon },
  ];
  expect(pubsubFragmentsToBody(fragments, '', true)).toEqual({
    body: '🫖 Grinny',
    emotes: [{ id: '25', start: 2, end: 7 }],
    hasZibs: false,
  });
  expect(pubsubFragmentsToBody([{ text: '@mira' }], '', true).body).toBe('@mira');
});

it('payloadFromQuery tells apart who pinned, who wrote and whom that answers', async () => {
  vi.useRealTimers();
  const world = createWorld();
  const cast = castOf(world, { channel: 'orla' });
  const { channel, chatter, moderator, other } = cast;
  const pin = examplePin(cast);
  const parent = { id: 'parent', sender: other, content: { text: 'When?', fragments: [] } };
  const thread = { id: 'thread', sender: moderator, content: { text: 'Tea?', fragments: [] } };
  const answers = { parentMessage: parent, threadParentMessage: thread };
  keepPin(world, channel, { ...pin, pinnedMessage: { ...pin.pinnedMessage, ...answers } });
  const { client } = createServiceGraphQLClient({ world, viewer: 'me' });
  const variables = { channelID: channel.id };
  const { data } = await client.query({ query: GET_PINNED_CHAT_QUERY, variables });
  expect(payloadFromQuery(data, channel.id)).toMatchObject({
    msgSenderID: chatter.id,
    senderLogin: chatter.login,
    senderDisplayName: chatter.displayName,
    pinnerDisplayName: moderator.displayName,
    pinnerBadges: { moderator: '1' },
    reply: {
      parentDisplayName: other.displayName,
      parentBody: 'When?',
      threadParentMessageID: 'thread',
    },
  });
});

it('names people without a display name by their login, whether a pin is pushed or queried', () => {
  const sender = { id: '2', login: 'mira' };
  const pinner = { id: '1', login: 'ada' };
  const names = { senderDisplayName: 'mira', pinnerDisplayName: 'ada' };
  const message = { id: 'm', sender: { ...sender, display_name: '' }, content: { text: 'hi' } };
  const pushed = { type: 'pin-message', data: { id: 'p', pinned_by: pinner, message } };
  expect(pinnedChat('1').parser(pushed)).toMatchObject({
    data: { pinned_by: { display_name: 'ada' }, message: { sender: { display_name: 'mira' } } },
  });
  const node = { id: 'p', pinnedBy: pinner, pinnedMessage: { id: 'm', sender } };
  const data = { channel: { id: '1', pinnedChatMessages: { edges: [{ node }] } } };
  expect(payloadFromQuery(data as never, '1')).toMatchObject(names);
});

it('payloadFromQuery tells when a pin ends by the phone’s clock', async () => {
  vi.useRealTimers();
  const phoneMs = Math.floor(Date.now() / 1000) * 1000;
  noteServiceTime(new Headers({ Date: new Date(phoneMs - 300_000).toUTCString() }), phoneMs);
  const endsAt = new Date(phoneMs - 240_000).toISOString();
  const node = { id: 'p', endsAt, pinnedMessage: { id: 'm' } };
  const data = { channel: { id: '1', pinnedChatMessages: { edges: [{ node }] } } };
  const pin = payloadFromQuery(data as never, '1');
  expect(pin).toMatchObject({ endsAtMs: phoneMs + 60_000, startsAtMs: undefined });
});
