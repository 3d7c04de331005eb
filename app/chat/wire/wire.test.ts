// @vitest-environment node
import { describe, expect, it } from 'vitest';
import { message, notice } from '../testing';
import {
  encodeTag,
  formatLine,
  parseChatEvent,
  parseContentFlagRanges,
  parseContentFlags,
  parseEmotes,
  parseLine,
  parseModerationEvent,
  parseRoomState,
  roomStateModeChanges,
} from '.';

const parsed = (raw: string) => {
  const line = parseLine(raw);
  if (!line) throw new Error('breaks the grammar');
  return line;
};

describe('a line', () => {
  it.each(['', '@id=1', '@id=1 ', ':server', ':server '])('parseLine refuses %j', (raw) => {
    expect(parseLine(raw)).toBeNull();
  });

  it('parseLine reads tags with a value between and after tags without one', () => {
    const tags = parseLine('@a;b;c=1;d;e=2=3;f CMD')?.tags ?? [];
    expect(Object.fromEntries(tags)).toEqual({
      a: 'true',
      b: 'true',
      c: '1',
      d: 'true',
      e: '2=3',
      f: 'true',
    });
  });

  it('parseChatEvent takes the lower-case login for a blank display name', () => {
    expect(parseChatEvent('@display-name=\\s :Ann!a@x PRIVMSG #orla :hi')).toMatchObject({
      displayName: 'ann',
    });
  });

  it('parseLine reads a line into its parts', () => {
    expect(parseLine('@a=1\\s2\\:;b=;c  :nick!u@h  CMD  #Orla  x :the  rest :here')).toMatchObject({
      tags: new Map([
        ['a', '1 2;'],
        ['b', ''],
        ['c', 'true'],
      ]),
      prefix: 'nick!u@h',
      command: 'CMD',
      params: ['#Orla', 'x', 'the  rest :here'],
      trailing: 'the  rest :here',
    });
    expect(parseLine('PING')).toMatchObject({ command: 'PING', params: [] });
  });

  it('round-trips through formatLine, and can’t inject a second line', () => {
    const value = 'a;b \\ c\r\nd';
    const written = formatLine({ tags: { value, none: undefined }, command: 'X', trailing: 'one\r\nQUIT' });
    expect(written).toBe(`@value=${encodeTag(value)} X :one  QUIT`);
    expect(parsed(written).tags).toEqual(new Map([['value', value]]));
  });
});

describe('parseChatEvent: a message', () => {
  it('has its author and its body', () => {
    const tags =
      ';emotes=25:6-11/:-1:0-1;flags=0-4:P.5;first-msg=0;client-nonce=n;source-room-id=901;source-only=1' +
      ';reply-parent-msg-id=m0;reply-parent-user-login=Ada;reply-parent-msg-body=hi\\sall' +
      ';reply-thread-parent-msg-id=first;reply-thread-parent-user-login=Ben';
    expect(parseChatEvent(message('hello Grinny', tags))).toMatchObject({
      type: 'chat',
      id: 'n1',
      vmxSentTs: 1767000000000,
      channel: 'orla',
      user: 'mira',
      userId: '501',
      displayName: 'Mira',
      body: 'hello Grinny',
      badges: new Map([['subscriber', '12']]),
      emotes: [
        { id: '25', start: 6, end: 11 },
        { id: ':-1', start: 0, end: 1 },
      ],
      isAction: false,
      clientNonce: 'n',
      sourceRoomID: '901',
      sourceOnly: true,
      contentFlags: new Set(['P']),
      reply: {
        parentMsgId: 'm0',
        parentUserLogin: 'ada',
        parentDisplayName: 'ada',
        parentMessageBody: 'hi all',
        parentUserId: '',
        threadParentMsgId: 'first',
        threadParentUserLogin: 'ben',
        threadParentDisplayName: 'ben',
      },
    });
  });

  it.each([
    ['an action', '\u0001ACTION waves\u0001', '', { isAction: true, body: 'waves' }],
    ['words that only look like one', 'ACTION waves', '', { isAction: false, body: 'ACTION waves' }],
    ['a cheer of nothing', 'cheer0', ';zibs=0', { zibs: 0 }],
    ['no cheer', 'hi', '', { zibs: undefined }],
    ['a first message', 'hi', ';first-msg=1', { type: 'firstchatter', isFirstMessage: true }],
    [
      'a reward, even from a newcomer',
      'hi',
      ';first-msg=1;custom-reward-id=rw1',
      { type: 'channelpointsreward', rewardId: 'rw1', isFirstMessage: true },
    ],
    ['an enlarged emote', 'hi', ';msg-id=gigantified-emote-message', { gigantifiedEmote: true }],
  ])('can be %s', (_what, text, tags, expected) => {
    expect(parseChatEvent(message(text, tags))).toMatchObject(expected);
  });

  it('parseEmotes and parseContentFlags skip what they cannot read', () => {
    expect(parseEmotes('25:0-1,x,5-2/:3-4/33')).toEqual([{ id: '25', start: 0, end: 1 }]);
    const flags = '9-4:A.7,0-3:P.4,0-3:S.5/X.9/I,7:I.6';
    expect(parseContentFlags(flags)).toEqual(new Set(['A', 'S', 'I']));
    expect(parseContentFlagRanges(flags)).toEqual([{ start: 0, end: 3, categories: new Set(['S']) }]);
  });
});

describe('parseChatEvent', () => {
  it.each([
    ['slow_on', 'x', { type: 'slowmode', enabled: true, length: 0 }],
    ['followers_on_zero', 'x', { type: 'followeronlymode', enabled: true, length: 0 }],
    ['r9k_off', 'x', { type: 'r9kmode', enabled: false }],
    ['room_mods', 'They are: Ada, BEN,', { type: 'roommods', moderatorLogins: ['ada', 'ben'] }],
    ['no_mods', 'None here', { type: 'roommods', moderatorLogins: [] }],
    ['constructor', 'x', { type: 'notice', noticeId: 'constructor', body: 'x' }],
  ])('reads the notice %s', (id, text, expected) => {
    expect(parseChatEvent(`@msg-id=${id} :chat.local NOTICE #Orla :${text}`)).toMatchObject(expected);
  });
});

describe('parseChatEvent: an event in the channel', () => {
  const goal = ';msg-param-goal-target-contributions=50;msg-param-goal-contribution-type=SUBS';

  it.each([
    [
      notice('sub', `;msg-param-sub-plan=Aurix\\s1;msg-param-multimonth-duration=3${goal}`),
      { type: 'subscription', isAurix: true, multiMonthDuration: 3, goalInfo: { targetContributions: 50 } },
    ],
    [
      notice(
        'resub',
        ';emotes=25:6-11;msg-param-cumulative-months=14;msg-param-gifter-name=Ada',
        'again Grinny',
      ),
      {
        type: 'resub',
        cumulativeMonths: 14,
        streakMonths: 0,
        body: 'again Grinny',
        gifterDisplayName: undefined,
      },
    ],
    [
      notice('subgift', ';msg-param-recipient-user-name=PAX;msg-param-gift-theme=snow;system-msg=A\\sgift'),
      {
        type: 'subgift',
        isAnonymous: false,
        user: 'mira',
        recipientLogin: 'pax',
        recipientDisplayName: 'PAX',
        giftTheme: 'snow',
        systemMessage: 'A gift',
      },
    ],
    [
      notice('submysterygift', ';user-id=274598607;msg-param-mass-gift-count=5;msg-param-sender-count=9'),
      { type: 'communitygift', isAnonymous: true, user: '', massGiftCount: 5, senderCount: 0 },
    ],
    [
      notice('anongiftpaidupgrade'),
      { type: 'giftpaidupgrade', isAnonymous: true, user: 'mira', senderName: '' },
    ],
    [
      notice('giftpaidupgrade', ';msg-param-sender-login=ada'),
      { type: 'giftpaidupgrade', senderName: 'ada' },
    ],
    [notice('aurixpaidupgrade', ';msg-param-sub-plan=1000'), { type: 'aurixpaidupgrade', plan: '1000' }],
    [notice('extendsub', ';msg-param-benefit-end-month=soon'), { type: 'extendsub', benefitEndMonth: 0 }],
    [
      notice(
        'standardpayforward',
        ';msg-param-prior-gifter-anonymous=1;msg-param-recipient-display-name=Pax',
      ),
      { type: 'payforward', isCommunity: false, priorGifterAnonymous: true, recipientName: 'Pax' },
    ],
    [
      notice('raid', ';msg-param-displayName=Mira;msg-param-viewerCount=48'),
      { type: 'raid', raiderDisplayName: 'Mira', raiderLogin: 'mira', viewerCount: 48 },
    ],
    [notice('raid', ';msg-param-displayName='), { type: 'raid', raiderDisplayName: 'mira' }],
    [notice('unraid'), { type: 'unraid' }],
    [
      notice('charitydonation', ';msg-param-donation-amount=500'),
      { type: 'charitydonation', donationAmount: 500 },
    ],
    [
      notice('zibsbadgetier', ';msg-param-threshold=1000', 'thanks'),
      { type: 'zibsbadgetier', threshold: 1000, body: 'thanks' },
    ],
    [notice('viewermilestone', ';msg-param-value=10', 'ten'), { type: 'viewermilestone', watchStreak: 10 }],
    [
      notice('announcement', ';msg-param-color=blue', 'Soon'),
      { type: 'announcement', color: 'BLUE', user: 'mira' },
    ],
    [notice('announcement', ';msg-param-color=mauve', 'Soon'), { type: 'announcement', color: 'PRIMARY' }],
    [
      notice('onetapstreakstarted', ';msg-param-ms-remaining=1500'),
      { type: 'onetapstreakstarted', remainingSeconds: 2 },
    ],
    [
      notice(
        'onetapstreakexpired',
        // The count is wrong, one name comes twice and one is missing.
        ';msg-param-largest-contributor-count=4000000000;msg-param-contributor-1=Mira;msg-param-contributor-1-taps=3' +
          ';msg-param-contributor-2=Mira;msg-param-contributor-2-taps=8;msg-param-contributor-3-taps=1',
      ),
      { type: 'onetapstreakexpired', topContributions: [{ userName: 'Mira', tapCount: 8 }] },
    ],
    [
      notice('subsidizedsubmysterygift'),
      { type: 'subsidizedsubmysterygift', massGiftCount: 1, userId: '501' },
    ],
    [
      notice('giftsubbonusmatchsummary', ';msg-param-sub-plan=3000'),
      { type: 'giftsubbonusmatch', variant: 'summary', tierNumber: 3, channelDisplayName: 'orla' },
    ],
    [
      notice(
        'emotelevelingchestshare',
        ';msg-param-emote-id-0=;msg-param-emote-id-1=25;msg-param-emote-id-3=26',
      ),
      { type: 'emotelevelingchestshare', emotes: [{ id: '25', token: '', rarity: '' }] },
    ],
  ])('%s', (frame, expected) => {
    expect(parseChatEvent(frame)).toMatchObject(expected);
  });

  it('yields no event when its kind is unknown or meant for others', () => {
    expect(parseChatEvent(notice('toString'))).toBeNull();
    expect(parseChatEvent(notice('gifteddropssummary'))).toBeNull();
  });
});

it('parseModerationEvent reads the target, and never clears the chat when it is missing', () => {
  const read = (raw: string) => parseModerationEvent(parsed(raw));
  expect(read('@vmx-sent-ts=7 CLEARCHAT #Orla')).toEqual({ kind: 'clear', channel: 'orla', sentTs: 7 });
  expect(read('@ban-duration= CLEARCHAT #orla :Mira')).toMatchObject({ kind: 'ban', userLogin: 'mira' });
  expect(read('@ban-duration=600 CLEARCHAT #orla :mira')).toMatchObject({
    kind: 'timeout',
    durationSeconds: 600,
  });
  expect(read('@login=Mira;target-msg-id=m1 CLEARMSG #orla :hi')).toMatchObject({
    kind: 'delete',
    targetMsgId: 'm1',
  });
  expect(read('@login=mira CLEARMSG #orla :hi')).toBeNull();
});

it('roomStateModeChanges lists only the modes that changed', () => {
  const state = (tags: string) => parseRoomState(parsed(`@${tags} ROOMSTATE #orla`));
  const base = { id: '', vmxSentTs: 0, channel: 'orla' };
  const first = state('emote-only=0;followers-only=-1;r9k=0;slow=0;subs-only=0');
  const next = state('slow=30');
  if (!first || !next) throw new Error('not read');
  expect(first).toMatchObject({ followersOnly: false, slowMode: false, slowModeDuration: 0 });
  expect(state('followers-only=0')).toMatchObject({ followersOnly: true, followersOnlyRequirement: 0 });
  expect(roomStateModeChanges(null, first, base)).toEqual([]);
  expect(roomStateModeChanges(first, next, base)).toEqual([
    { type: 'slowmode', ...base, enabled: true, length: 30 },
  ]);
  expect(roomStateModeChanges({ ...first, ...next }, next, base)).toEqual([]);
});
