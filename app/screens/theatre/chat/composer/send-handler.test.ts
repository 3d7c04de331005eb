/*
 * Runs `sendDraft` against recording stubs and checks which calls it makes, with what and in which
 * order. `submit` builds a situation in which a plain message goes through, and each case
 * overrides only what it is about. Replies, dropped messages, failed commands and cheers have
 * tests of their own, some of which wait for an answer that comes after `sendDraft` has returned.
 * The last two tests call the analytics helpers directly.
 */
import { expect, it, vi } from 'vitest';
import type { CheermoteTier } from '#app/chat';
import { messageToReply, type ReplyTarget } from '#app/chat-lines';
import {
  buildChatSentProps,
  type ChatSentFacts,
  extractMentionedDisplayNames,
  videoFacts,
} from './analytics';
import { type ChatCommandActions, type SendSituation, sendDraft } from './send-handler';

const facts: ChatSentFacts = {
  channelID: '900',
  channelLogin: 'orla',
  layoutMode: 'portrait',
  screenName: 'theater_mode',
  isReply: false,
  subOnlyMode: false,
  emotePickerSID: '',
  ...videoFacts(undefined),
};

/** Sends a draft, and records the handler's calls to the composer in order. */
function submit(draft: string, given: Partial<SendSituation> = {}) {
  // One list for all stubs, so comparing it also checks the order between them.
  const heard: unknown[] = [];
  const note =
    (name: string) =>
    (...values: unknown[]) =>
      void heard.push([name, ...values]);
  // Yields a recorder for whichever action is asked for. Recorders return undefined, which
  // `restoreFailed` would take for a failure because it isn't null, so tests of `/announce` and
  // `/whisper` must pass their own actions.
  const commandActions = new Proxy({} as ChatCommandActions, { get: (_, name) => note(String(name)) });
  sendDraft({
    draft,
    canSend: true,
    connected: true,
    replyTarget: null,
    messageTray: null,
    cheering: null,
    facts,
    viewer: { login: 'me', displayName: 'Me' },
    // Keeps only the event's name, so the expected lists don't depend on its properties.
    track: (event) => void heard.push([event]),
    commandActions,
    commandHelp: { explain: String, explainUsage: (name) => `how to ${name}` },
    clearDraft: note('clear'),
    checkSendGate: () => false,
    send(text, reply) {
      // The parent's id is added only for a reply, so a plain message is recorded with its text
      // alone.
      heard.push(['send', text, ...(reply ? [reply.replyParentMsgId] : [])]);
      return Promise.resolve(null);
    },
    onRequireLogin: note('requireLogin'),
    onSendWhileDisconnected: note('disconnected'),
    onSent: note('sent'),
    onDropped: note('dropped'),
    ...given,
  });
  // Calls made later by a promise or a callback still land in this same array.
  return heard;
}

/**
 * Tracking and clearing come after `send`, because a refused text must do neither.
 */
const SENT = (text: string) => [['send', text], ['chat'], ['sent', text, 'message'], ['clear']];
/**
 * With `routesSend` the text goes to the tray instead of `send`, so it needs no connection.
 */
const tray = { routesSend: true, disableZibs: true, disableCommands: true, bypassesSubsOnly: true };

it.each<[string, Partial<SendSituation>, unknown[]]>([
  ['  ', {}, []],
  [' hi there ', {}, SENT('hi there')],
  ['hi', { canSend: false }, [['requireLogin']]],
  ['hi', { connected: false }, [['disconnected']]],
  ['/slow 30', { connected: false }, [['disconnected']]],
  [
    '/ban mira',
    { connected: false },
    [['chat'], ['onModeration', 'ban', 'mira', expect.any(Function)], ['clear']],
  ],
  // A blocked text stays in the field and isn't tracked as sent.
  ['hi', { send: () => false }, []],
  ['/mods', {}, [['chat'], ['onListMods'], ['clear']]],
  ['/help ban', {}, [['chat'], ['onNotice', 'ban'], ['clear']]],
  ['/color purple', {}, [['chat'], ['onNotice', 'how to color']]],
  ['a song', { messageTray: tray, connected: false }, [['chat'], ['clear']]],
  [
    'hey @Ada and @ME, @Ada',
    {},
    [
      ['send', 'hey @Ada and @ME, @Ada'],
      ['chat'],
      ['chat_mention_used'],
      ['chat_mention_used'],
      ['sent', 'hey @Ada and @ME, @Ada', 'message'],
      ['clear'],
    ],
  ],
])('sendDraft: %j with %o', (draft, given, expected) => {
  expect(submit(draft, given)).toEqual(expected);
});

it('sendDraft shows a hidden chat, even if the gate stops the message', () => {
  // The empty list below shows that the gate stopped the message, so the chat must have been shown
  // before the gate was asked.
  const showHiddenChat = vi.fn();
  expect(submit('hi', { checkSendGate: () => true, showHiddenChat })).toEqual([]);
  expect(showHiddenChat).toHaveBeenCalledOnce();
});

it('sendDraft tells the gate whether it is a command, and which modes of the room it may pass', () => {
  // Answering true stops each draft at the gate, so only the requests matter here.
  const checkSendGate = vi.fn(() => true);
  const emotesByToken = new Map([['Grinny', {}]]);
  void submit(' /mods', { checkSendGate });
  void submit('hi', { checkSendGate, messageTray: tray });
  // The draft is trimmed before it is split, so the space at the end adds no empty word. In the
  // next draft "hi" is no emote, and one such word is enough for false.
  void submit('Grinny Grinny ', { checkSendGate, emotesByToken });
  void submit('hi Grinny', { checkSendGate, emotesByToken });
  expect(checkSendGate.mock.calls).toEqual([
    [{ isCommand: true, skipSubsOnly: false, hasOnlyEmotes: false }],
    [{ isCommand: false, skipSubsOnly: true, hasOnlyEmotes: false }],
    [{ isCommand: false, skipSubsOnly: false, hasOnlyEmotes: true }],
    [{ isCommand: false, skipSubsOnly: false, hasOnlyEmotes: false }],
  ]);
});

it('sendDraft answers the message replied to, not the first one of its thread', () => {
  // The message m2 is itself a reply in the thread of m1, so the two ids can be told apart.
  const thread = { threadParentMsgId: 'm1', threadParentUserLogin: 'ada', threadParentDisplayName: 'Ada' };
  const replyTarget = messageToReply({ id: 'm2', user: 'mira', reply: thread } as never);
  expect(submit('hi', { replyTarget })[0]).toEqual(['send', 'hi', 'm2']);
});

it('sendDraft restores a dropped message with its reply target', async () => {
  const replyTarget: ReplyTarget = messageToReply({ id: 'm1', user: 'mira' } as never);
  const heard = submit('hi', { replyTarget, send: () => Promise.resolve('MSG_SLOWMODE') });
  // The drop reason comes by promise, so the field is already cleared; the text returns one
  // microtask later.
  expect(heard.at(-1)).toEqual(['clear']);
  await Promise.resolve();
  expect(heard.at(-1)).toEqual(['dropped', 'hi', replyTarget]);
});

// Only null means success. An empty notice is still a failure, so the text comes back.
it.each([
  ['/announce come in', 'Too many announcements for this channel.', [['dropped', '/announce come in', null]]],
  ['/whisper mira hi', 'No user matching that login.', [['dropped', '/whisper mira hi', null]]],
  ['/whisper mira hi', '', [['dropped', '/whisper mira hi', null]]],
  ['/whisper mira hi', null, []],
])('sendDraft: the text of %j comes back if the notice is %j', async (draft, notice, expected) => {
  const answer = async () => notice;
  const commandActions = { onAnnounce: answer, onWhisper: answer } as Partial<ChatCommandActions>;
  const heard = submit(draft, { commandActions: commandActions as ChatCommandActions });
  // Waits for a macrotask, by which time the awaits in `restoreFailed` have run.
  await new Promise(setImmediate);
  expect(heard).toEqual([['chat'], ['clear'], ...expected]);
});

it('sendDraft keeps a cheer until the service has taken it', () => {
  const sendCheer = vi.fn();
  const trackClientCheerError = vi.fn();
  const tiers = [{ zibs: 1 } as CheermoteTier];
  const cheering = {
    cheerLookup: new Map([['cheer', { prefix: 'Cheer', type: 'DEFAULT', tiers }]]),
    minimums: { cheerMinimumZibs: 10, emoteMinimumZibs: 1 },
    zibsBalance: 500,
    zibsEnabled: true,
    isOwnChannel: false,
    sendCheer,
    trackClientCheerError,
    trackZibsCardCheerError: vi.fn(),
  };
  // The stub doesn't report success by itself, so nothing is tracked or cleared until the test
  // calls `onCheerSuccess`. `send` isn't called for a cheer.
  const heard = submit('cheer100 nice', { cheering });
  expect(heard).toEqual([]);
  sendCheer.mock.calls[0]?.[0].onCheerSuccess();
  expect(heard).toEqual([['chat'], ['clear'], ['sent', 'cheer100 nice', 'cheer']]);

  // 5 is below the minimum of 10, so the cheer is blocked and the draft stays.
  expect(submit('cheer5', { cheering })).toEqual([]);
  expect(trackClientCheerError).toHaveBeenCalledWith(
    expect.objectContaining({ zibs: 5, errorType: 'below_min' }),
  );
  // In the viewer's own channel the same text doesn't count as a blocked cheer and goes out as an
  // ordinary message.
  expect(submit('cheer5', { cheering: { ...cheering, isOwnChannel: true } })).toEqual(SENT('cheer5'));
});

it('extractMentionedDisplayNames lists the mentioned names', () => {
  // Punctuation around a name is dropped and the viewer's own name is left out in any case. `a@b`
  // and a lone `@` are no mentions, while Ada and ada are both kept.
  expect(extractMentionedDisplayNames('("@Ada), @ada @Me @mE a@b @ @Zoë!', 'me', 'Me')).toEqual([
    'Ada',
    'ada',
    'Zoë',
  ]);
});

// Without any size the ratio is 16 / 9, but a zero or half-known size gives null. 1080 / 1920 is
// 0.5625.
it.each([
  [{}, 16 / 9],
  [{ videoWidth: 0, videoHeight: 0 }, null],
  [{ videoWidth: 1080 }, null],
  [{ videoWidth: 1080, videoHeight: 1920 }, 0.5625],
])('buildChatSentProps says of a video of %o that its shape is %s', (size, ratio) => {
  expect(buildChatSentProps({ ...facts, ...size, sendAction: 'click' })).toMatchObject({
    aspect_ratio: ratio,
    chatroom_type: 'column_chat',
    player: 'mobile_player',
    screen_name: 'theater_mode',
  });
});
