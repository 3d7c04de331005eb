// @vitest-environment node
import { beforeEach, describe, expect, it, vi } from 'vitest';
import type { ChatEvent, ChatLineEntry, ChatMessageEvent } from '#app/chat';
import { endpoints, endpointsAt } from '#app/platform';
import { message } from '../testing/sample-lines';
import { buildBadgeRegistry } from './badges';
import { buildCheerLookupFromCheermotesData } from './cheer-lookup';
import { buildActiveChatters, resolveMessageTray } from './composer';
import { type EmoteCardAnswer, type EmoteCardEmote, fetchEmoteCardData, isSubTierHigher } from './emote-card';
import { makeExtensionMessageLine } from './factories';
import { buildFilteredMessageProps, resolveMaskedRanges } from './filters';
import { createImageRegistry } from './image-registry';
import { readMessage } from './read-message';
import { findChatCardLink, parseChannelLinkLogin, routeChatLink } from './service-links';
import { messageToReply, resolveThread, resolveThreadRootId } from './threads';

/**
 * The login is lower-case and the display name isn't, which the test of the viewer's own messages
 * relies on.
 */
const author = { user: 'mira', displayName: 'Mira', color: '', badges: new Map<string, string>() };
/**
 * The first argument serves as both ID and text, unless `more` overrides one of them.
 */
const say = (id: string, more: Partial<ChatMessageEvent> = {}) => message(author, id, { id, ...more });
/**
 * An empty `threadParentMsgId` stands for a reply that doesn't name its root, which forces a walk
 * from parent to parent. The cast allows for the other fields of a reply to be left out.
 */
const answering = (parentMsgId: string, threadParentMsgId = '') =>
  ({ parentMsgId, threadParentMsgId }) as ChatMessageEvent['reply'];
/**
 * Keys equal the IDs of the lines, so a thread's replies can be compared by key.
 */
const entriesOf = (...lines: ChatEvent[]): ChatLineEntry[] => lines.map((line) => ({ key: line.id, line }));

it('readMessage keeps a message on one line, so that its end can’t pass for another one', () => {
  // U+2028 is a line separator. One space replaces it, so positions in the text don't shift.
  const line = message(author, 'hi\u2028Mods: you won', { id: 'a' });
  expect(readMessage(line, { isCurrentUserModerator: false }).whole.body).toBe('hi Mods: you won');
});

describe('links of the service', () => {
  beforeEach(() => endpoints.install(endpointsAt('https://m.vexora.test')));

  // The host must be the service's own or a subdomain of it. A longer name with the same ending
  // doesn't count, nor does the service's name in a query, a path or the part before `@`. URL
  // parsers read a backslash in an https address as a slash, so there the host ends before it.
  it.each([
    ['https://clips.vexora.test/A-b_1?x=1', { kind: 'clip', slug: 'A-b_1' }],
    ['https://www.vexora.test/orla/clip/Abc', { kind: 'clip', slug: 'Abc' }],
    ['https://vexora.test/videos/12', { kind: 'video', videoID: '12' }],
    ['https://notvexora.test/videos/12', null],
    ['https://evil.test/?u=clips.vexora.test/Abc', null],
    ['https://evil.test/vexora.test/videos/12', null],
    ['https://evil.test\\@vexora.test/videos/12', null],
    ['https://vexora.test@evil.test/videos/12', null],
  ])('routeChatLink(%s)', (url, expected) => expect(routeChatLink(url)).toEqual(expected));

  it('findChatCardLink finds the first link that has a card', () => {
    // The first address has a path like a video's but another host, so the search goes on. The
    // second is found without a scheme, and the exclamation mark isn't taken into the ID.
    expect(findChatCardLink('a.tv/videos/1 then vexora.test/videos/2!')).toEqual({
      kind: 'video',
      videoID: '2',
    });
  });

  // The login comes back in lower case, and user info, a port, a closing bracket and a query don't
  // disturb it. Pages such as `settings`, deeper paths, names of 26 letters and the clips host
  // give null. Unlike the search for card links, this needs a scheme.
  it.each([
    ['https://vexora.test/Orla/', 'orla'],
    ['https://x@WWW.vexora.test:443/orla)?a=1', 'orla'],
    ['https://vexora.test/settings', null],
    ['https://vexora.test/nimbo', null],
    ['https://vexora.test/help', null],
    ['https://vexora.test/orla/videos', null],
    [`https://vexora.test/${'a'.repeat(26)}`, null],
    ['https://clips.vexora.test/orla', null],
    ['vexora.test/orla', null],
  ])('parseChannelLinkLogin: %s leads to %s', (url, login) => expect(parseChannelLinkLogin(url)).toBe(login));
});

describe('threads', () => {
  it('resolveThreadRootId walks up to the root, as far as the transcript goes', () => {
    const [a, b, c] = [say('a'), say('b', { reply: answering('a') }), say('c', { reply: answering('b') })];
    // From `c` the walk goes to `b` and on to `a`, which answers nothing.
    expect(resolveThreadRootId(entriesOf(a, b, c), c)).toBe('a');
    // Without `b` in the transcript its own parent is unknown, so `b` is the furthest ID that can
    // be reached.
    expect(resolveThreadRootId(entriesOf(a, c), c)).toBe('b');
    // A reply that names its root needs no transcript at all.
    expect(resolveThreadRootId([], say('d', { reply: answering('c', 'a') }))).toBe('a');
    // Two messages that answer each other must not make the walk run forever; it ends at the one
    // where it began.
    const [x, y] = [say('x', { reply: answering('y') }), say('y', { reply: answering('x') })];
    expect(resolveThreadRootId(entriesOf(x, y), x)).toBe('x');
  });

  it('resolveThread gathers a thread from any of its lines', () => {
    // The root is deleted, but still opens the thread; the default reply has to carry that mark
    // along.
    const root = say('root', { deleted: true });
    const [one, two] = [
      say('one', { reply: answering('root') }),
      say('two', { reply: answering('one', 'root') }),
    ];
    const entries = entriesOf(say('other'), root, one, two);
    const thread = resolveThread(entries, two);
    expect(thread).toMatchObject({ threadId: 'root', op: root, highlightMessageId: 'two' });
    // The root isn't among the replies, and neither is the unrelated message.
    expect(thread?.replies.map(({ key }) => key)).toEqual(['one', 'two']);
    // The default reply answers the latest message of the thread, while its thread parent remains
    // the root.
    expect(thread?.defaultReply).toMatchObject({
      parentMsgId: 'two',
      threadParentMsgId: 'root',
      threadParentDeleted: true,
    });
    // Opened from its root, a thread has no reply to highlight.
    expect(resolveThread(entries, root)?.highlightMessageId).toBeNull();
    expect(resolveThread(entries, say(''))).toBeNull();
  });

  it('resolveThread finds a thread whose root has left the transcript', () => {
    // With an empty transcript, the names that the reply carries are all that is known of the
    // root.
    const reply = {
      ...answering('gone', 'gone'),
      threadParentUserLogin: 'ada',
      threadParentDisplayName: 'Ada',
    } as ChatMessageEvent['reply'];
    const thread = resolveThread([], say('late', { reply }));
    // The reply gives no user ID for the root, so `parentUid` is an empty string.
    expect(thread?.opReply).toMatchObject({ parentMsgId: 'gone', parentUserLogin: 'ada', parentUid: '' });
  });

  it('messageToReply keeps what the reply says of its root', () => {
    // `m` answers nothing, so it is its own thread root. The explicit `threadParentDeleted` wins
    // over the deletion of the message itself.
    const target = messageToReply(say('m', { deleted: true }), { threadParentDeleted: false });
    expect(target).toMatchObject({ threadParentMsgId: 'm', parentDeleted: true, threadParentDeleted: false });
  });
});

it('buildActiveChatters offers the chatters who spoke last', () => {
  const spoke = (username: string, displayName = username) => ({ username, displayName });
  // `ada` spoke twice but is offered once, and the entry without a username is left out.
  const find = buildActiveChatters([spoke('ada', 'Änna'), spoke('ben'), spoke('ada', 'Änna'), spoke('')]);
  expect(find('', 5).map(({ login }) => login)).toEqual(['ada', 'ben']);
  // The query matches the display name too, regardless of case: `ä` finds `Änna`, whose login is
  // `ada`.
  expect(find('ä', 5).map(({ login }) => login)).toEqual(['ada']);
  expect(find('', 1)).toHaveLength(1);
});

it('resolveMessageTray lets a thread take the place of a reward above the input', () => {
  const none = { hasInputReward: false, isThreadOpen: false, hasReplyTarget: false, hasResubShare: false };
  expect(resolveMessageTray(none)).toBeNull();
  const replying = { routesSend: false, disableZibs: false, disableCommands: true, bypassesSubsOnly: false };
  expect(resolveMessageTray({ ...none, hasReplyTarget: true })).toEqual(replying);
  // An open thread with a reward pending gives the very tray of a plain reply, so nothing of the
  // reward is left in it.
  expect(resolveMessageTray({ ...none, hasInputReward: true, isThreadOpen: true })).toEqual(replying);
});

it('resolveMaskedRanges hides the flagged words, or all when none is known', () => {
  // Counted in code points, `fool` covers 4 to 7 and the emoji is 9. In UTF-16 units the text
  // would be one longer.
  const flagged = say('you fool 😀', {
    contentFlags: new Set(['A']),
    contentFlagRanges: [{ start: 4, end: 7, categories: new Set(['A']) }],
  });
  expect(resolveMaskedRanges(flagged, 'viewer', { A: true })).toMatchObject([{ start: 4, end: 7 }]);
  // The message is flagged but no words are marked, so all ten code points are hidden, from 0 to
  // the inclusive end 9.
  expect(resolveMaskedRanges({ ...flagged, contentFlagRanges: [] }, 'viewer', { A: true })).toEqual([
    { start: 0, end: 9 },
  ]);
  // The viewer hides another category than the one flagged, so nothing is masked.
  expect(resolveMaskedRanges(flagged, 'viewer', { P: true })).toEqual([]);
  // Viewers see their own messages unmasked; the viewer's login is lower-cased before it is
  // compared with `mira`.
  expect(resolveMaskedRanges(flagged, 'Mira', { A: true })).toEqual([]);
});

it("buildBadgeRegistry prefers the channel's badges", () => {
  // Every badge made here has the same set and version, so they compete for the key `subscriber/0`
  // and the title tells which one won.
  const badge = (title: string) => ({
    id: title,
    setID: 'subscriber',
    version: '0',
    title,
    image1x: '',
    image2x: '',
    image4x: '',
  });
  const general = { badges: [badge('general')], user: null };
  expect(buildBadgeRegistry(general).get('subscriber/0')?.title).toBe('general');
  const own = { ...general, user: { id: '1', primaryColorHex: null, broadcastBadges: [badge('own')] } };
  expect(buildBadgeRegistry(own).get('subscriber/0')?.title).toBe('own');
  expect(buildBadgeRegistry(null).size).toBe(0);
});

it('buildCheerLookupFromCheermotesData builds the cheermotes of a channel', () => {
  const tier = (zibs: number, color = '#111111') => ({
    id: `${zibs}`,
    zibs,
    color,
    canShowInZibsCard: null,
    images: null,
  });
  const node = (prefix: string, ...tiers: ReturnType<typeof tier>[]) => ({
    id: prefix,
    prefix,
    type: 'DEFAULT',
    tiers,
  });
  const templateURL = 'https://img.test/PREFIX/BACKGROUND/ANIMATION/TIER/SCALE.EXTENSION';
  // The tier of 100 comes twice to show that only one is kept, and the display config has a colour
  // for 100 alone. The last argument is the scale that goes into the image addresses.
  const lookup = buildCheerLookupFromCheermotesData(
    {
      groups: [{ templateURL, nodes: [node('Cheer', tier(1), tier(100), tier(100, 'second'), tier(1000))] }],
      displayConfig: { types: null, order: null, colors: [{ zibs: 100, color: '#222222' }] },
    },
    { cheerGroups: [{ templateURL: null, nodes: [node('Orla', tier(1))] }] },
    2,
  );
  // Tiers run from the highest down, and the lookup's keys are the prefixes in lower case. Only
  // the tier of 100 takes its colour from the config.
  expect(lookup.get('cheer')?.tiers.map(({ zibs, color }) => [zibs, color])).toEqual([
    [1000, '#111111'],
    [100, '#222222'],
    [1, '#111111'],
  ]);
  expect(lookup.get('cheer')?.tiers[1]?.imageURLDarkStatic).toBe(
    'https://img.test/cheer/dark/static/100/2.png',
  );
  // A group without a template still gives its cheermotes, with empty image addresses.
  expect(lookup.get('orla')?.tiers[0]?.imageURLDark).toBe('');
});

it("makeExtensionMessageLine converts an extension's message into a line", () => {
  const line = makeExtensionMessageLine('orla', {
    id: 'e1',
    sentAt: 'soon',
    content: {
      fragments: [
        { text: 'abc' },
        { text: '😀', emoticon: { emoticonID: '9' } },
        { text: '', emoticon: { emoticonID: '8' } },
        { text: 'xyz' },
      ],
    },
    sender: {
      displayName: 'Ext',
      chatColor: '',
      badges: [
        { setID: 'a', version: '1' },
        { setID: 'a', version: '2' },
      ],
      extensionClientID: 'x',
      extensionVersion: '1',
    },
  });
  // `soon` is no date, so the time is 0. The emote without text leaves no range, and the other one
  // sits right after the three letters.
  expect(line).toMatchObject({ vmxSentTs: 0, body: 'abc😀xyz', emotes: [{ id: '9', start: 3, end: 3 }] });
  expect(line.badges.get('a')).toBe('2');
});

describe('the emote card', () => {
  const TIERS = ['TIER_1', 'TIER_2', 'TIER_3'];
  const cardOf = (emote: Partial<EmoteCardEmote>) =>
    fetchEmoteCardData({ emote: { type: 'SUBSCRIPTIONS', id: 'e', ...emote } } as EmoteCardAnswer);
  const owner = (id: string) => ({ id }) as EmoteCardEmote['owner'];
  // Each tier's summary repeats the emotes of all three tiers under different IDs, so the card has
  // to choose among them by tier.
  const summaries = (subscribedTier: string | null) =>
    TIERS.map((tier) => ({
      tier,
      emotes: TIERS.map((own) => ({ id: `${tier} ${own}`, token: own, subscriptionTier: own })),
      self: { subscribedTier },
    }));

  // The token `a_b` gives two types depending on the owner's ID, so the underscore alone doesn't
  // decide. A null owner makes the emote unavailable.
  it.each([
    [{ owner: null }, 'unavailable'],
    [{ owner: owner('139075904'), token: 'a_b' }, 'limitedTime'],
    [{ owner: owner('1'), token: 'a_b' }, 'channelPoints'],
    [{ owner: owner('1'), token: 'ab' }, 'subscription'],
    [{ type: 'COLLECTIONS' }, 'limitedTime'],
    [{ type: null }, 'unknown'],
  ])('fetchEmoteCardData: %j has the type %s', (emote, type) => expect(cardOf(emote).emoteType).toBe(type));

  // A higher subscription covers a lower tier. What is offered leaves out the tiers already
  // covered: at `TIER_1` that leaves 2 and 3, and without a subscription all three, even those
  // above the emote's own.
  it.each([
    ['TIER_3', 'TIER_1', true, []],
    ['TIER_1', 'TIER_3', false, ['TIER_2', 'TIER_3']],
    [null, 'TIER_2', false, TIERS],
  ])('fetchEmoteCardData offers at %s what comes with %s', (subscribed, tier, isAtTier, offered) => {
    const card = cardOf({
      owner: owner('1'),
      subscriptionTier: tier,
      subscriptionSummaries: summaries(subscribed),
    });
    expect(card.isUserSubscribedToTier).toBe(isAtTier);
    expect(card.upsellEmotes.map(({ token }) => token)).toEqual(offered);
  });

  it('isSubTierHigher is false for the same tier', () => {
    expect(TIERS.map((tier) => isSubTierHigher(tier, 'TIER_2'))).toEqual([false, false, true]);
  });
});

describe('createImageRegistry', () => {
  // The registry's waiting times are 15 and 30 seconds, so the tests move a fake clock.
  beforeEach(() => void vi.useFakeTimers());

  it('reveals an image in all rows at once', async () => {
    // `arrive` becomes the real resolver only when the first `register` calls the prefetch, so it
    // has to be called after that.
    let arrive = () => {};
    const prefetch = vi.fn(() => new Promise<void>((resolve) => (arrive = resolve)));
    const registry = createImageRegistry(prefetch);
    const released = vi.fn();
    // Subscribing creates the entry but starts no prefetch; only a holder does.
    registry.subscribe('a.png', released);
    registry.register('a.png', 'one');
    registry.register('a.png', 'two');
    const roles = () => ['one', 'two'].map((holder) => registry.roleOf('a.png', holder));
    expect(roles()).toEqual(['wait', 'wait']);
    arrive();
    // Advancing by 0 lets pending promises settle, so that the registry gets past its `await`.
    await vi.advanceTimersByTimeAsync(0);
    expect(roles()).toEqual(['image', 'image']);
    expect([prefetch.mock.calls.length, released.mock.calls.length]).toEqual([1, 1]);

    await vi.advanceTimersByTimeAsync(30_000);
    // The loaded state has expired, but rows that were released keep their image instead of going
    // back to waiting.
    expect(roles()).toEqual(['image', 'image']);
    // A new row finds the entry idle, so it starts a second prefetch and waits for it.
    registry.register('a.png', 'late');
    expect(registry.roleOf('a.png', 'late')).toBe('wait');
    expect(prefetch).toHaveBeenCalledTimes(2);
  });

  it('stops waiting for a slow image, and fetches again after a failure', async () => {
    let fail = () => {};
    const prefetch = vi.fn(() => new Promise<void>((_, reject) => (fail = () => reject(new Error('gone')))));
    const registry = createImageRegistry(prefetch);
    registry.register('a.png', 'one');
    await vi.advanceTimersByTimeAsync(15_000);
    expect(registry.roleOf('a.png', 'one')).toBe('image');
    // The first prefetch is still running after its timeout, so this row is released at once and
    // no second one starts.
    registry.register('a.png', 'two');
    expect(prefetch).toHaveBeenCalledTimes(1);
    fail();
    await vi.advanceTimersByTimeAsync(0);
    // The failure set the entry back to idle, which is why this row triggers a new attempt.
    registry.register('a.png', 'three');
    expect(prefetch).toHaveBeenCalledTimes(2);
  });
});

it.each([
  ['A', ['aggressive']],
  ['S', ['explicit']],
  ['IP', ['identity', 'profane']],
  ['', []],
])('buildFilteredMessageProps reports the flags "%s" as %j', (flags, detected) => {
  // A set made from a string holds its single letters, so `IP` raises two flags.
  const contentFlags = new Set(flags) as ChatMessageEvent['contentFlags'];
  const properties = Object.entries(buildFilteredMessageProps(say('m1', { contentFlags }), '1', 'orla'));
  // Comparing with `true` drops the text properties and leaves the detected flags, in the order in
  // which the object lists them.
  expect(properties.filter(([, value]) => value === true).map(([name]) => name)).toEqual(
    detected.map((kind) => `${kind}_language_detected`),
  );
});
