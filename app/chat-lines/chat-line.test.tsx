/*
 * Renders chat events through ChatLine and checks what a viewer reads, can press and hears. Most
 * tests build a line with `say` or take one from `sampleLines`, wrap it with `lineOf` in a host
 * context, and then look at the text or fire events. The table of words covers the wording of
 * event lines, and the tests after it cover messages, failures, taps and screen readers. The last
 * ones feed in hostile text and lines made by the push message factories. Tests that need special
 * behaviour override the host or the props for that render alone.
 */
import { cleanup, fireEvent, screen } from '@testing-library/react';
import { createIntl } from 'react-intl';
import { Platform, Pressable } from 'react-native';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import type { ChatEvent, ChatEventKind, ChatGif, ChatMessageEvent } from '#app/chat';
import { accessibility, createManualAccessibility, endpoints, endpointsAt } from '#app/platform';
import { CHANNEL, createTestPlatform, type ProvidersOptions, renderWithProviders } from '#test/kit';
import {
  ChatCheermoteProvider,
  ChatLine,
  type ChatLineHost,
  ChatLineHostContext,
  type ChatLineProps,
  ChatLineTapProvider,
  ChatRowHorizontalPaddingProvider,
  EMPTY_BADGE_REGISTRY,
  SharedChatProvider,
} from '.';
import { messageSpeech } from './message/message-speech';
import {
  makeGiftSubBaseMatchLine,
  makeGiftSubBonusMatchIndividualLine,
  makeGiftSubBonusMatchSummaryLine,
  makeRewardGiftLine,
  makeSubsidizedSubLine,
  makeSubsidizedSubMysteryGiftLine,
} from './model/factories';
import { readMessage } from './model/read-message';
import { oneTapAccessibilityLabel } from './notices/cheer-lines';
import type { LineSpeech } from './parts/elements';
import { eventLineAccessibilityProps } from './shells/event-line-group';
import { message, sampleLines } from './testing/sample-lines';

/**
 * The viewer is a moderator unless a test overrides it, which matters wherever removed messages
 * are shown.
 */
const host: ChatLineHost = {
  channelId: '1',
  channelLogin: 'orla',
  channelPrimaryColorHex: null,
  isCurrentUserModerator: true,
};

const author = { user: 'mira', displayName: 'Mira', color: '#1E90FF', badges: new Map<string, string>() };
/**
 * The ID is fixed at m1, so tests can check which message a callback was given. `more` comes last
 * and can replace any field, the ID included.
 */
const say = (body: string, more: Partial<ChatMessageEvent> = {}) =>
  message(author, body, { id: 'm1', ...more });

/**
 * Puts the props of the line and the overrides of its host in one object, which `lineOf` takes
 * apart again.
 */
interface Surface extends Partial<ChatLineProps> {
  host?: Partial<ChatLineHost>;
}

/**
 * Builds a new host object on each call, so a rerender through this helper also changes the
 * context value. A test that counts renders needs a constant value instead.
 */
const lineOf = (line: ChatEvent, { host: more, ...props }: Surface = {}) => (
  <ChatLineHostContext value={{ ...host, ...more }}>
    <ChatLine line={line} badgeRegistry={EMPTY_BADGE_REGISTRY} {...props} />
  </ChatLineHostContext>
);
const renderLine = (line: ChatEvent, surface?: Surface, options?: ProvidersOptions) =>
  renderWithProviders(lineOf(line, surface), options);

/**
 * Drops the invisible left-to-right mark and the isolate characters around names, so that expected
 * texts can be written as they are read. Other direction characters stay in and can still make a
 * test fail.
 */
const textOf = (container: HTMLElement) => container.textContent?.replace(/[\u200e\u2068\u2069]/g, '');

/**
 * The expected text of each sample, matched by position: the second entry of a kind belongs to its
 * second sample line. A string must equal the whole text, while a pattern may cover part of it.
 * The type demands an entry for every kind but the two left out, so a new kind of event doesn't
 * compile here until it has its words.
 */
const WORDS: Record<Exclude<ChatEventKind, 'chat' | 'extensionmessage'>, (string | RegExp)[]> = {
  firstchatter: [/^First Time Chatter.*Pax: hello, I found this by accident/],
  channelpointsreward: [/^Redeemed a reward.*Mira: Drink some water/, 'Pax redeemed a reward'],
  vodeder: ['VodeDer: Held for Bullying. Swipe to Allow or Deny.Tove: you total muppet, learn to play'],
  vodederstatus: [/allowed/, /denied/, /being checked/],
  notice: ['Your message was not sent.', 'This room is in subscriber-only mode. Subscribe to chat.'],
  subscription: [
    'Mira just subscribed at Tier 1!',
    'Tove just subscribed at Tier 3 for 3 months!Party stream12 of 50 subs',
    'Pax just subscribed with Aurix!',
  ],
  resub: [
    /^Ada has been a Tier 2 subscriber for 14 months, 3 in a row!fourteen months already/,
    'Pax has been a subscriber for 2 months, thanks to Ada!',
  ],
  subgift: [
    "Mira gifted a Tier 1 sub to Pax! They've given 5 Gift Subs in the channel!",
    'An anonymous gifter gifted 6 months at Tier 2 to Tove!',
  ],
  communitygift: [/^Ada is gifting 20 Tier 1 subs to the community! They've given 120 Gift Subs/],
  subsidizedsub: ['Lumo sponsored a sub to Mira!'],
  subsidizedsubmysterygift: ['Mira is gifting 5 subs to the community, courtesy of Lumo!'],
  giftsubbasematch: ["Lumo is matching Mira's gift with 5 more subs!"],
  giftsubbonusmatch: [
    "Lumo is sponsoring 10 Tier 1 subs to Orla's community!",
    'Lumo sponsored a Tier 1 sub to Pax!',
  ],
  emotelevelingchestshare: ['Tove opened an emote chest and found 3 emotes!'],
  giftpaidupgrade: ['Pax is continuing the gift sub they got from Ada!'],
  aurixpaidupgrade: ['Pax is moving from Aurix to a Tier 1 sub!'],
  extendsub: ['Mira extended their sub through September!'],
  payforward: ["Pax is paying forward Ada's gift to the community!"],
  charitydonation: ['Tove donated €5 to Sea Aid!'],
  zibsbadgetier: ['Tove just earned the 1,000 Zibs badge!finally the new badge '],
  viewermilestone: ['Mira has watched 10 streams in a row and earned 450 points!ten in a row'],
  firstcheer: ['Pax just made their first cheer!Cheer1 here you go '],
  socialsharingbadge: ['Mira reached level 2 for sharing the stream!'],
  modiversary: ['Ada has been a moderator here for 1 year!a whole year of timeouts'],
  aurixcommunitygiftreceived: ['Pax received a Golden Key from the Community Gift Chest, courtesy of Mira!'],
  announcement: [/^AnnouncementAda: The tournament starts/],
  raid: ['Juniper is raiding with a party of 1,248.'],
  unraid: ['The raid has been cancelled.'],
  shoutout: ['Shout-out to Juniper!'],
  onetapstreakstarted: ['Combo started! You have 15s left to join.'],
  onetapbreakpoint: ['Combo level 2 achieved!5,000'],
  onetapgiftredeemed: ['Mira5'],
  onetapstreakexpired: ["Orla's community sent 1,2406,200#1: Mira (310)  •  #2: Ada (144)  •  #3: Pax (12)"],
  zibscharity: [/^\$12,480 total raised so far for Sea Aid! 3 more days/],
  sharedchat: ['Shared Chat started!', 'Juniper Joined the Shared Chat!'],
  rewardgift: ['Mira unlocked 10 rewards for 3 other viewers!'],
  inlineprivatecallout: ['Ten streams in a row! Share your streak with the chat.'],
  slowmode: ['This room is now in slow mode. You may send messages every 30 seconds.'],
  followeronlymode: ['This room is now in 1 hour, 30 minutes followers-only mode.'],
  emoteonlymode: ['This room is now in emote-only mode.'],
  subonlymode: ['This room is no longer in subscriber-only mode.'],
  r9kmode: ['This room is now in unique-chat mode.'],
  roommods: ['The moderators of this channel are: ada, ben, mira'],
  chatconnected: ["Welcome to orla's chat room!"],
  chatdisconnected: ['Sorry, we were unable to connect to chat. Attempting to reconnect...'],
  chatreconnecting: ['Reconnecting to chat...'],
  chatcleared: ['Chat was cleared by a moderator'],
  liveseparator: ['New'],
  deletedcount: ['5 messages were deleted by a moderator.'],
  unbannotice: ['You have been unbanned from ChatNote from Channel Moderators: Be kind this time.'],
  moderatoraction: [
    'ada timed out tove for 10 minutes. Reason: spam',
    'ada banned tove.',
    'ada turned on slow mode.',
    'ada cleared the chat.',
  ],
  info: ['Chat is being translated for you.'],
  communitychallengecontribution: ['Mira has contributed  25,000 total to the Karaoke night challenge'],
};

it.each(Object.entries(WORDS))('ChatLine renders %s', (kind, words) => {
  const lines = sampleLines[kind as ChatEventKind];
  // Goes by the words and not by the samples, so a sample without an entry here isn't checked.
  words.forEach((expected, at) => {
    const { container, unmount } = renderLine(lines[at] as ChatEvent);
    if (typeof expected === 'string') expect(textOf(container)).toBe(expected);
    else expect(textOf(container)).toMatch(expected);
    unmount();
  });
});

it("ChatLine shows an extension's message only where that version is installed", () => {
  const [line] = sampleLines.extensionmessage as [ChatEvent];
  // The key joins the extension's ID and version. The same extension at 0.9 isn't enough to show a
  // message that was sent by 1.0.
  const { container, rerender } = renderLine(line, { installedExtensionKeys: new Set(['ext/0.9']) });
  expect(container.textContent).toBe('');
  rerender(lineOf(line, { installedExtensionKeys: new Set(['ext/1.0']) }));
  expect(container.textContent).toContain('The left door won');
});

describe('ChatLine: a message', () => {
  it('makes its author, emotes and links pressable', () => {
    const [onPressUsername, onPressEmote, openURL] = [vi.fn(), vi.fn(), vi.fn()];
    renderLine(say('look at a.tv Grinny'), { onPressUsername, onPressEmote, host: { openURL } });
    fireEvent.click(screen.getByRole('button', { name: 'Mira' }));
    fireEvent.click(screen.getByRole('button', { name: 'Grinny' }));
    // Links are opened with the Enter key here, while the name and the emote are clicked.
    fireEvent.keyDown(screen.getByRole('link', { name: 'a.tv' }), { key: 'Enter' });
    const pressed = expect.objectContaining({ id: 'm1', type: 'chat' });
    // The arguments are the login, the message's ID, its text and the event itself. The login is
    // in lower case, unlike the name on the button.
    expect(onPressUsername).toHaveBeenCalledWith('mira', 'm1', 'look at a.tv Grinny', pressed);
    expect(onPressEmote).toHaveBeenCalledWith('25', 'Grinny', 'm1', 'id-of-mira');
    // The text has no scheme, so the host gets the address with https added, along with the
    // message it came from.
    expect(openURL).toHaveBeenCalledWith('https://a.tv', expect.objectContaining({ id: 'm1' }));
  });

  it.each(['firstcheer', 'resub', 'vodeder'] as const)('in %s has the host open its links', (kind) => {
    const openURL = vi.fn();
    // The emotes are cleared with the body, because their positions refer to the old text.
    const line = { ...sampleLines[kind][0], body: 'look at a.tv', emotes: [] } as ChatEvent;
    renderLine(line, { host: { openURL } });
    fireEvent.keyDown(screen.getByText('a.tv'), { key: 'Enter' });
    // Unlike a chat message, these lines pass the address alone, without a message as the second
    // argument.
    expect(openURL).toHaveBeenCalledWith('https://a.tv');
  });

  it('adds the login to a non-ASCII display name', () => {
    // One letter outside ASCII is enough to add the login. The second name differs from the login
    // only in its capital letter and stays alone.
    const { container, rerender } = renderLine(say('hi', { displayName: 'Ünal', user: 'unal' }));
    expect(container.textContent).toMatch(/Ünal \(unal\): hi$/);
    rerender(lineOf(say('hi', { displayName: 'Unal', user: 'unal' })));
    expect(container.textContent).toMatch(/Unal: hi$/);
  });

  it('shows moderators why it was removed, and others only that it was', () => {
    const removed = { deleted: true, hidden: true };
    // Without a moderation action there is no reason to show, so even the moderator that the
    // default host stands for reads only that the message was removed.
    const { container, rerender } = renderLine(say('spam', removed));
    expect(container.textContent).toMatch(/: message deleted by a moderator\.$/);
    // With an action, the text itself returns with the reason behind it. The duration arrives as a
    // string of seconds: 600 reads as 10 min.
    rerender(lineOf(say('spam', { ...removed, modActionType: 'timeout', modDurationSeconds: '600' })));
    expect(container.textContent).toMatch(/: spam \(timed out for 10 min by a moderator\)$/);
  });

  it.each(['chat', 'firstchatter'] as const)('of a blocked person can be revealed: %s', (type) => {
    const revealBlockedUser = vi.fn();
    // Hidden but not deleted is what marks a message of a blocked person. The same flag together
    // with `deleted` gives the removal text instead.
    renderLine(say('hello', { type, hidden: true } as never), { host: { revealBlockedUser } });
    fireEvent.click(screen.getByRole('button', { name: '<message hidden from blocked user>' }));
    // The host needs the user's ID here and not the login that a tap on the name passes.
    expect(revealBlockedUser).toHaveBeenCalledWith('id-of-mira');
  });

  it('masks flagged words beside a GIF', () => {
    const contentFlags = new Set(['P'] as const);
    // Both ends are inclusive and count in the original body: in "catgif darn it" the letters of
    // "darn" are 7 to 10. The GIF's text at 0 to 5 is taken out of the line, and the mask must
    // still fall on the right word.
    const contentFlagRanges = [{ start: 7, end: 10, categories: contentFlags }];
    const gif = { id: 'g1', url: '/cat.gif', text: 'catgif', start: 0 };
    renderLine(say('catgif darn it', { gif, contentFlags, contentFlagRanges }), {
      host: { chatFilters: { P: true } },
    });
    expect(screen.getByTestId('chat-message').textContent).toContain('Mira: **** it');
  });

  it.each<[string, string, Partial<ChatMessageEvent>]>([
    ['the clip', 'see clips.vexora.test/RudeClip', {}],
    ['the large emote', 'wow Grinny', { gigantifiedEmote: true }],
    ['the GIF', 'wow rudecat', { gif: { id: 'g1', url: '/cat.gif', text: 'rudecat', start: 4 } }],
  ])('hides %s below its text with the flagged words of the text', (_what, body, more) => {
    const contentFlags = new Set(['P'] as const);
    // Flags the last two characters, which always lie in the link, emote or GIF at the end. In
    // "wow Grinny", with its ten characters, that is 8 to 9.
    const contentFlagRanges = [{ start: body.length - 2, end: body.length - 1, categories: contentFlags }];
    const surface = { openLinkedMedia: vi.fn(), isCurrentUserModerator: false };
    const line = say(body, { ...more, contentFlags, contentFlagRanges });
    const { container } = renderLine(line, { host: surface });
    // The first child of the message is its text, so whatever follows it is media shown below.
    const below = () =>
      container.querySelectorAll('[data-testid="chat-message"] > :not(:first-child)').length;
    // Makes sure that the media appears without filters; otherwise the second half would prove
    // nothing.
    expect(below()).toBeGreaterThan(0);
    cleanup();
    const filtered = renderLine({ ...line }, { host: { ...surface, chatFilters: { P: true } } });
    // Nothing may follow the asterisks, so a mark on part of the word has to hide all of it and
    // its media too.
    expect(textOf(filtered.container)).toMatch(/: (see|wow) \*+$/);
  });

  it('shows the emote of a celebration', () => {
    const celebration = {
      ...sampleLines.channelpointsreward[0],
      celebrationEmote: { id: '25', token: 'Grinny' },
    };
    // The body is empty, so the image can only come from the celebration's own emote.
    renderLine({ ...celebration, body: '', emotes: [] } as ChatEvent);
    screen.getByRole('img', { name: 'Grinny' });
  });

  it('is framed if it is its author’s first', () => {
    // The flag alone brings the frame; the event is still an ordinary chat message by its type.
    renderLine(say('hello', { isFirstMessage: true }));
    expect(textOf(screen.getByTestId('chat-firstchatter-line'))).toMatch(/^First Time Chatter.*: hello$/);
  });

  it('shows a cheer only if it carries Zibs', () => {
    const tier = { zibs: 1, color: '#979797' } as never;
    // The lookup is keyed by the prefix in lower case, while `prefix` keeps its capital.
    const lookup = new Map([['cheer', { prefix: 'Cheer', type: 'DEFAULT', tiers: [tier] }]]);
    const cheer = (zibs: number) => (
      <ChatCheermoteProvider value={lookup}>{lineOf(say('cheer10000', { zibs }))}</ChatCheermoteProvider>
    );
    // With no Zibs the same words are plain text, although the prefix is known. Anyone can type a
    // cheer, so the amount must come from the event.
    const { rerender } = renderWithProviders(cheer(0));
    screen.getByText(/cheer10000/);
    rerender(cheer(10_000));
    expect(screen.getByTestId('chat-cheer-amount').textContent).toBe('10000');
  });

  it('shows its reply parent in a separate row, or inline unless the viewer already sees it', () => {
    const reply = { parentDisplayName: 'Ada', parentUserLogin: 'ada', parentMessageBody: 'hi all' } as never;
    const openThread = vi.fn();
    const line = say('hi', { reply });
    const { rerender } = renderLine(line, { host: { openThread } });
    fireEvent.click(screen.getByRole('button', { name: 'Replying to @Ada: hi all' }));
    expect(openThread).toHaveBeenCalledWith(line);
    // Without a placement the parent has a row of its own that opens the thread; inline, it
    // shrinks to a pill with just the name.
    rerender(lineOf(line, { replyContextPlacement: 'inline' }));
    expect(screen.getByTestId('chat-reply-inline-pill').textContent).toBe('Ada ');
    // The parent was written by ada, who is now the viewer, so the pill goes away.
    rerender(lineOf(line, { replyContextPlacement: 'inline', currentUserLogin: 'ada' }));
    expect(screen.queryByTestId('chat-reply-inline-pill')).toBeNull();
  });

  it('opens its menu on a long press, and that press is no tap on the name', () => {
    // The long press is a matter of time, so the test moves the clock itself.
    vi.useFakeTimers();
    const openMessageMenu = vi.fn<NonNullable<ChatLineHost['openMessageMenu']>>();
    const [onLongPressPause, onLongPressMenuClose, onPressUsername] = [vi.fn(), vi.fn(), vi.fn()];
    const onReply = vi.fn();
    const surface = { onLongPressPause, onLongPressMenuClose, onReply, onPressUsername };
    renderLine(say('hi'), { ...surface, host: { openMessageMenu } });
    const name = screen.getByRole('button', { name: 'Mira' });
    fireEvent.pointerDown(name);
    // The finger must rest for the full time before it is lifted, or no menu opens.
    vi.advanceTimersByTime(500);
    fireEvent.pointerUp(name);
    // `fireEvent` returns false when a handler has prevented the default. On a touch screen that
    // is what stops the browser from making a click out of the end of the press.
    expect(fireEvent.touchEnd(name, { changedTouches: [{ target: name }] })).toBe(false);
    // A click that comes anyway must still be ignored, which the check on onPressUsername proves.
    fireEvent.click(name);
    vi.useRealTimers();
    expect(onLongPressPause).toHaveBeenCalledTimes(1);
    expect(onPressUsername).not.toHaveBeenCalled();
    // The host gets the message first and the menu's actions second. Calling them by hand shows
    // that they lead back to the props of the line.
    const actions = openMessageMenu.mock.calls[0]?.[1];
    actions?.onReply?.();
    actions?.onClose();
    expect(onReply).toHaveBeenCalledWith(expect.objectContaining({ parentMsgId: 'm1' }));
    expect(onLongPressMenuClose).toHaveBeenCalled();
  });

  it('opens no menu after a tap during which it moves away', () => {
    vi.useFakeTimers();
    const openMessageMenu = vi.fn();
    renderLine(say('hi'), { host: { openMessageMenu } });
    fireEvent.pointerDown(screen.getByText(/hi/));
    // The release lands outside the line, as when the list scrolls under the finger. The timer
    // must be cancelled all the same, so nothing may open when the 500 ms have passed.
    fireEvent.pointerUp(document.body);
    vi.advanceTimersByTime(500);
    vi.useRealTimers();
    expect(openMessageMenu).not.toHaveBeenCalled();
  });

  it('keeps the channel that it came from when the shared chat ends', () => {
    const juniper = { id: '9', displayName: 'Juniper', profileImageURL: '/j.png' };
    const [gift] = sampleLines.subgift as [ChatEvent];
    // Puts a message and an event from the same source channel side by side, since each has its
    // own wording for the badge.
    const shared = (channels: [string, typeof juniper][]) => (
      <SharedChatProvider
        value={{ sharedChatDataByChannelID: new Map(channels), viewerCanSeeIdentifiers: false }}
      >
        {lineOf(say('hi', { sourceRoomID: '9' }))}
        {lineOf({ ...gift, sourceRoomID: '9' })}
      </SharedChatProvider>
    );
    const { rerender } = renderWithProviders(shared([['9', juniper]]));
    // The channel is gone from the map, but the lines were first rendered while it was there and
    // must go on naming it.
    rerender(shared([]));
    screen.getByRole('img', { name: "This user is joining from Juniper's Shared Chat session" });
    screen.getByRole('img', { name: "This notice is from Juniper's Shared Chat session" });
  });
});

it('ChatLine renders an unchanged line only once', () => {
  // The host is asked for the title while the reward line renders, so the number of calls shows
  // how often it rendered.
  const rewardTitleOf = vi.fn(() => 'Hydrate!');
  // Kept outside `list`, so that both renders share one context value. A new object would render
  // every line again and hide what is tested.
  const value = { ...host, rewardTitleOf };
  const [reward] = sampleLines.channelpointsreward as [ChatEvent];
  const list = (...lines: ChatEvent[]) => (
    <ChatLineHostContext value={value}>
      {lines.map((line) => (
        <ChatLine key={line.id} line={line} badgeRegistry={EMPTY_BADGE_REGISTRY} />
      ))}
    </ChatLineHostContext>
  );
  const { rerender } = renderWithProviders(list(reward));
  // The reward is the same object as before and only gains a neighbour, as happens whenever a
  // message arrives in chat.
  rerender(list(reward, say('next')));
  expect(rewardTitleOf).toHaveBeenCalledTimes(1);
});

it('ChatLine drops only an event line that throws, and reports it', () => {
  // Both console methods are silenced because React and the wrapper write about the caught error.
  // The warning is checked below as well.
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const error = vi.spyOn(console, 'error').mockImplementation(() => {});
  const { platform, events } = createTestPlatform();
  // Null where a list of emotes is expected makes the line throw as it renders.
  const broken = { ...sampleLines.resub[0], emotes: null } as unknown as ChatEvent;
  const { container } = renderWithProviders(
    <>
      {lineOf(broken)}
      {lineOf(say('still here'))}
    </>,
    { platform },
  );
  expect(container.textContent).toMatch(/Mira: still here$/);
  expect(warn).toHaveBeenCalledWith('[AvailabilityWrapper:chat_resub_line] render failed', expect.anything());
  // Exactly one event is sent, for the broken line; the line that renders well reports nothing.
  expect(events.map(({ properties }) => properties.is_available)).toEqual([false]);
  warn.mockRestore();
  error.mockRestore();
});

it('ChatLine makes events tappable as a whole, and nothing else', () => {
  const onNoticeTap = vi.fn(() => true);
  const [raid] = sampleLines.raid as [ChatEvent];
  const { rerender } = renderLine(raid, { onNoticeTap });
  fireEvent.click(screen.getByTestId('chat-notice-tap'));
  expect(onNoticeTap).toHaveBeenCalledWith(raid);
  // The handler is still given, but a message has its own things to press, so it gets no tap area
  // around it.
  rerender(lineOf(say('hi'), { onNoticeTap }));
  expect(screen.queryByTestId('chat-notice-tap')).toBeNull();
});

it('ChatLine leaves a tap on an event that leads nowhere to its list, once', () => {
  const onTap = vi.fn();
  // The result says whether the tap led somewhere: true for the first tap, false for the later
  // ones.
  const onNoticeTap = vi.fn(() => false).mockReturnValueOnce(true as never);
  renderWithProviders(
    <Pressable onPress={onTap}>
      <ChatLineTapProvider value={onTap}>
        {lineOf(sampleLines.resub[0] as ChatEvent, { onNoticeTap })}
      </ChatLineTapProvider>
    </Pressable>,
  );
  fireEvent.click(screen.getByTestId('chat-notice-tap'));
  expect(onTap).not.toHaveBeenCalled();
  fireEvent.click(screen.getByTestId('chat-notice-tap'));
  expect(onTap).toHaveBeenCalledOnce();
});

it.each([
  ['subgift', 'Mira'],
  ['subgift', 'Pax'],
  ['giftpaidupgrade', 'Pax'],
  ['giftpaidupgrade', 'Ada'],
] as const)('ChatLine: in %s, a tap on %s opens that card', (kind, name) => {
  const onPressUsername = vi.fn();
  renderLine(sampleLines[kind][0] as ChatEvent, { onPressUsername });
  // The pattern accepts an element that holds only the name, with punctuation or direction marks
  // around it, so it doesn't match the whole sentence.
  fireEvent.click(screen.getByText(new RegExp(`^\\W*${name}\\W*$`)));
  // Only the first argument matters here: the login, which in these samples is the name in lower
  // case.
  expect(onPressUsername.mock.lastCall?.[0]).toBe(name.toLowerCase());
});

it("ChatLine gives its rows the surface's margin", () => {
  // A margin of zero is tried because it is the value that a careless fallback with `||` would
  // take for a missing one.
  const { container } = renderWithProviders(
    <ChatRowHorizontalPaddingProvider value={0}>{lineOf(say('hi'))}</ChatRowHorizontalPaddingProvider>,
  );
  expect(getComputedStyle(container.querySelector('[data-testid=chat-message]') as Element).paddingLeft).toBe(
    '0px',
  );
});

describe('ChatLine for screen readers', () => {
  const reader = createManualAccessibility();
  beforeEach(() => {
    // Set before each render, so that the lines are built for a screen reader from the start.
    reader.set({ isScreenReaderOn: true });
    accessibility.install(reader);
  });

  it('a message and an event are one element each', () => {
    const { rerender } = renderLine(say('see a.tv'));
    // The label is one sentence in which the word "link" announces the address, as the parts can't
    // be visited one by one.
    screen.getByRole('group', { name: 'Mira: see link a.tv' });
    rerender(lineOf(sampleLines.subscription[0] as ChatEvent));
    screen.getByLabelText('Mira just subscribed at Tier 1!');
  });

  it('words that the filters hide are not read out', () => {
    const contentFlags = new Set(['P'] as const);
    // The letters of "darn" in "oh darn it" are 3 to 6. The label must carry the same asterisks as
    // the screen, or the reader would speak the hidden word.
    const contentFlagRanges = [{ start: 3, end: 6, categories: contentFlags }];
    renderLine(say('oh darn it', { contentFlags, contentFlagRanges }), {
      host: { chatFilters: { P: true } },
    });
    screen.getByRole('group', { name: 'Mira: oh **** it' });
  });

  it('on phones, a message has the actions of all that can be tapped in it', () => {
    // The tests run in a browser-like environment, so the platform has to be changed to reach what
    // phones do.
    vi.spyOn(Platform, 'OS', 'get').mockReturnValue('android');
    // The address of the site decides which links count as its own, so it is set before a clip
    // link is read.
    endpoints.install(endpointsAt('https://m.vexora.test'));
    const intl = createIntl({ locale: 'en' });
    // Every callback writes here, so one list shows what was opened and in which order.
    const opened: unknown[] = [];
    const host: ChatLineHost = {
      channelId: CHANNEL.id,
      channelLogin: CHANNEL.login,
      isCurrentUserModerator: false,
      openURL: (url, message) => void opened.push([url, message?.id]),
      openLinkedMedia: (link) => void opened.push(link),
    };
    // Collects the labels of a message's actions and runs each one on the way, so the labels and
    // what they do are checked together. No actions at all gives an empty list.
    const actionsOf = (message: ChatMessageEvent) => {
      const reading = readMessage(message, host);
      const row = {
        message,
        badgeRegistry: EMPTY_BADGE_REGISTRY,
        onPressEmote: (...emote: string[]) => void opened.push(emote),
        onOpenGifSheet: (gif: ChatGif) => void opened.push(gif.url),
      };
      const speech: LineSpeech | undefined = messageSpeech(intl, { row, host, reading });
      return (speech?.accessibilityActions ?? []).map(({ name, label }) => {
        speech?.onAccessibilityAction?.({ nativeEvent: { actionName: name } } as never);
        return label;
      });
    };
    const gif = { id: 'g', url: 'https://gifs.example/wave.gif', text: '[wave]', start: 0 };
    const clip = 'https://clips.vexora.test/Fun';
    // The emote stands twice in the text, at 0 to 4 and 6 to 10, but must give a single action.
    const message = say(`Wavvo Wavvo ${clip}`, {
      emotes: [
        { id: '26', start: 0, end: 4 },
        { id: '26', start: 6, end: 10 },
      ],
    });
    expect(actionsOf(message)).toEqual(['Open clip', `Open link ${clip}`, 'Wavvo emote details']);
    // The splice empties the list as it reads it, so later messages start afresh. The clip comes
    // first as a card and then as a plain link, because the message offers both.
    expect(opened.splice(0)).toEqual([
      { kind: 'clip', slug: 'Fun' },
      [clip, message.id],
      ['26', 'Wavvo', message.id, message.userId],
    ]);
    expect(actionsOf(say('[wave]', { gif }))).toEqual(['Open GIF']);
    // A deleted message no longer shows its link, so it must not offer it to a screen reader
    // either.
    expect(actionsOf(say('see a.tv', { deleted: true }))).toEqual([]);
  });

  it('an event has the actions of all that can be tapped in it', () => {
    const intl = createIntl({ locale: 'en' });
    const opened: string[] = [];
    const card = (displayName: string) => ({ displayName, onOpen: () => void opened.push(displayName) });
    // Gives the event a part in each place that can hold a link, plus two viewer cards, so the
    // numbering has to run across all of them.
    const props = eventLineAccessibilityProps(intl, {
      parts: ['', 'Ada gifted Pax'],
      message: { displayName: 'Ada', body: 'a.tv b.tv', badges: new Map(), emotes: [] },
      body: { text: 'c.tv', emotes: [] },
      viewerCards: [card('Ada'), card('Pax')],
      openURL: (url) => void opened.push(url),
    });
    // The empty part leaves no stray comma, and each link is announced where it stands in the
    // text.
    expect(props.accessibilityLabel).toBe('Ada gifted Pax, Ada: link a.tv link b.tv, link c.tv');
    // Cards come before links, and each sort is numbered from zero. The number in a name is all
    // that the handler has to find its target, so the order here must match the order there.
    expect('accessibilityActions' in props && props.accessibilityActions).toEqual([
      { name: 'activate' },
      { name: 'openViewerCard0', label: "Open Ada's viewer card" },
      { name: 'openViewerCard1', label: "Open Pax's viewer card" },
      { name: 'openLink0', label: 'Open link a.tv' },
      { name: 'openLink1', label: 'Open link b.tv' },
      { name: 'openLink2', label: 'Open link c.tv' },
    ]);
    const act = (actionName: string) => {
      // The props carry a handler only when there is something to open, so it has to be looked for
      // first.
      if ('onAccessibilityAction' in props)
        props.onAccessibilityAction({ nativeEvent: { actionName } } as never);
    };
    // Activating the line does what its first action does, here Ada's card. The third link has
    // number 2, and a name that isn't known must do nothing.
    for (const name of ['activate', 'openViewerCard1', 'openLink2', 'unknown']) act(name);
    expect(opened).toEqual(['Ada', 'Pax', 'https://c.tv']);
    // With nothing to open, the line is a plain labelled element without any actions.
    expect(eventLineAccessibilityProps(intl, { parts: ['', 'Raid'] })).toEqual({
      accessible: true,
      accessibilityLabel: 'Raid',
    });
  });
});

// The name carries an override that would turn the text after it around, and the pattern allows no
// such character before the name. Of 400 stacked marks only 8 remain, so they can't spill over
// other lines. The Burmese word has several marks to a syllable and must come through whole, which
// keeps that limit from being set too low.
it.each([
  [
    'a direction override in a name',
    say('hi', { displayName: 'Mi\u2069\u202era' }),
    /^[^\u202e]*Mira.*: hi$/,
  ],
  ['stacked combining marks', say(`a${'\u0903'.repeat(400)}b`), /: a\u0903{8}b$/],
  ['nothing of a Burmese syllable', say('ကြွှော့်'), /: ကြွှော့်$/],
])('ChatLine removes %s', (_what, line, shown) => {
  expect(textOf(renderLine(line).container)).toMatch(shown);
});

/**
 * The fields that these push messages have in common; each case adds what its factory needs.
 */
const pushed = { id: 'p1', vmxSentTs: 1, channel: 'orla', user: author, userId: '7' };
/**
 * The plan 2000 reads as Tier 2, and the quantity of 5 returns as the number of subs in both kinds
 * of match.
 */
const sponsored = {
  ...pushed,
  advertiserName: 'Lumo',
  advertiserHexColor: '#336699',
  plan: '2000',
  giftSubMatchQuantity: 5,
};

// Each case goes from the raw push fields through a factory to the text on screen. The sponsored
// gift has its own count of 3, which must win over the match quantity of 5. The reward line must
// show the 4 rewards that were selected.
it.each([
  ['Lumo sponsored a sub to Mira!', makeSubsidizedSubLine(sponsored)],
  [
    'Mira is gifting 3 subs to the community, courtesy of Lumo!',
    makeSubsidizedSubMysteryGiftLine({ ...sponsored, massGiftCount: 3 }),
  ],
  ["Lumo is matching Mira's gift with 5 more subs!", makeGiftSubBaseMatchLine(sponsored)],
  [
    "Lumo is sponsoring 5 Tier 2 subs to Orla's community!",
    makeGiftSubBonusMatchSummaryLine({ ...sponsored, channelDisplayName: 'Orla' }),
  ],
  [
    'Lumo sponsored a Tier 2 sub to Pax!',
    makeGiftSubBonusMatchIndividualLine({ ...sponsored, recipientDisplayName: 'Pax', recipientLogin: 'pax' }),
  ],
  [
    /Mira.* 4 /,
    makeRewardGiftLine({ ...pushed, triggerType: 'CHEER', selectedCount: 4, totalRewardCount: 9 }),
  ],
])('ChatLine renders a line made from a push message: %s', (text, line) => {
  // A plain string only has to occur in the text here, unlike in the table of words above.
  expect(textOf(renderLine(line).container)).toMatch(text);
});

it('oneTapAccessibilityLabel describes only the lines of a combo', () => {
  const intl = createIntl({ locale: 'en' });
  const [started] = sampleLines.onetapstreakstarted as [ChatEvent];
  // The sample has 15 seconds left to join, and the spoken label must say so.
  expect(oneTapAccessibilityLabel(intl, started)).toContain('15');
  // Undefined tells the caller that this line has no label of its own from here.
  expect(oneTapAccessibilityLabel(intl, say('hello'))).toBeUndefined();
});
