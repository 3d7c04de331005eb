/*
 * Builds made-up chat lines for every event kind, with the badges they wear, and mixes them into
 * lists of any length. The fixed samples are created once, on import, and share their authors,
 * while each line takes its id and time from one counter in the module. Ids therefore depend on
 * the order in which the samples are created, and a reply relies on this to name its parent. Text
 * passes through one helper that finds its emotes, so that a body and its emote positions agree.
 * The mixer reads the finished samples and copies them under new ids.
 */
import type {
  ChatAuthor,
  ChatEvent,
  ChatEventKind,
  ChatLineBase,
  ChatMessageEvent,
  ChatReply,
} from '#app/chat';
import type { LineOf } from '../line-renderers';
import type { BadgeRegistry } from '../model/badges';

/**
 * Holds each badge that the authors below wear, under the same "set/version" form that `person`
 * takes. An author with a new badge needs an entry here too, or the lookup finds nothing for it.
 */
export const sampleBadges: BadgeRegistry = new Map(
  ['subscriber/12', 'subscriber/24', 'moderator/1', 'vip/1', 'zibs/1000', 'broadcaster/1'].map((key) => {
    // "subscriber/12" gives the set "subscriber" and the version "12". The empty defaults only
    // satisfy the type checker, since each key above has both parts.
    const [setID = '', version = ''] = key.split('/');
    const image = `/images/badge/${key}.svg`;
    // `as const` keeps the pair a tuple, which the Map constructor needs; otherwise its type would
    // widen to an array of mixed values.
    return [
      key,
      { id: key, setID, version, title: setID, image1x: image, image2x: image, image4x: image },
    ] as const;
  }),
);

/** Sample lines of every kind, from Orla's chat. */

const SENT_AT = Date.UTC(2026, 0, 12, 21, 5);
/**
 * Shared by all calls of `base`, also those made after import, so no two of them get the same id
 * in one run.
 */
let count = 0;

/**
 * A function rather than a constant, because each line needs its own id. The id is evaluated first
 * and raises the count, so the time already uses the new value: "line-1" is sent one second after
 * SENT_AT, "line-2" two seconds after. Later calls thus also carry later times.
 */
const base = (): ChatLineBase => ({
  id: `line-${++count}`,
  vmxSentTs: SENT_AT + count * 1000,
  channel: 'orla',
});

/**
 * Makes an author whose login is the display name in lower case. Badges become pairs of set and
 * version, so "moderator/1" is stored as "moderator" with "1"; of two badges from the same set,
 * the last would win. Spreading an author into a line copies only the reference to the Map, so
 * changing it would change all lines that share the author.
 */
const person = (displayName: string, color: string, ...badges: string[]): ChatAuthor => ({
  user: displayName.toLowerCase(),
  displayName,
  color,
  badges: new Map(badges.map((badge) => badge.split('/') as [string, string])),
});

const mira = person('Mira', '#1E90FF', 'subscriber/12');
const ada = person('Ada', '#008000', 'moderator/1', 'subscriber/24');
/**
 * Has neither a colour nor badges, so that the samples include lines without them.
 */
const pax = person('Pax', '');
const tove = person('Tove', '#0000FF', 'vip/1', 'zibs/1000');
const orla = person('Orla', '#FF69B4', 'broadcaster/1');

/**
 * Emote names and their ids. A name has to match a whole word exactly, including its case. Keep
 * the names in plain ASCII, because `textOf` adds their length to a position counted in code
 * points.
 */
const EMOTES: Record<string, string> = {
  Grinny: '25',
  Wavvo: '26',
  Heartsie: '27',
  Pogglet: '33',
  Clappo: '35',
};

/** Finds the emotes in a text as the server does. */
function textOf(body: string) {
  // Looks at each run of characters between spaces, so a name with a comma attached is no emote.
  const emotes = [...body.matchAll(/\S+/g)].flatMap(({ 0: word, index }) => {
    // Spreading the string counts code points, while `index` counts UTF-16 units. In "😀 Clappo"
    // the index is 3 but the start is 2, since the emoji takes two units and one code point.
    const start = [...body.slice(0, index)].length;
    const id = EMOTES[word];
    // The end is inclusive: in "that jump was unreal Pogglet Pogglet" the emotes lie at 21 to 27
    // and 29 to 35. The empty array makes `flatMap` drop ordinary words.
    return id ? [{ id, start, end: start + word.length - 1 }] : [];
  });
  return { body, emotes };
}

/**
 * Joins a fresh id and time, the author and the parsed text into a message. `more` is spread last
 * and so overrides anything before it, even the type, which is how the "firstchatter" sample is
 * made. A body passed in `more` would keep the emote positions of the `body` argument. The cast
 * stops the compiler from reporting missing or mismatched fields.
 */
export const message = (
  author: ChatAuthor,
  body: string,
  more: Partial<ChatMessageEvent> = {},
): ChatMessageEvent =>
  ({
    type: 'chat',
    ...base(),
    ...author,
    ...textOf(body),
    userId: `id-of-${author.user}`,
    isAction: false,
    isFirstMessage: false,
    ...more,
  }) as ChatMessageEvent;

/**
 * Both the parent and the start of the thread are "line-1", whatever author and body are given.
 * That id belongs to the first entry of `messages`, which holds only while nothing calls `base`
 * before that list is built.
 */
const replyTo = (author: ChatAuthor, body: string): ChatReply => ({
  parentMsgId: 'line-1',
  parentDisplayName: author.displayName,
  parentUserLogin: author.user,
  parentUserId: `id-of-${author.user}`,
  parentMessageBody: body,
  threadParentMsgId: 'line-1',
  threadParentDisplayName: author.displayName,
  threadParentUserLogin: author.user,
});

/**
 * The order matters: `mixedLines` uses the first nine as ordinary talk and the rest as special
 * lines, so a message added among the first nine pushes the ninth into the other group. Numbers
 * that describe a text are set by hand and must follow it: `zibs` is 100 + 5000 = 5100, and the
 * gif's `start` of 22 is the position of its opening bracket. The last message counts as shared in
 * `useSharedChatAttribution` only if the provider knows channel "901" when the line first renders.
 */
export const messages: ChatMessageEvent[] = [
  message(mira, 'that jump was unreal Pogglet Pogglet'),
  message(ada, 'Welcome everybody! The rules are at vexora.test/about, have a look before you ask.'),
  message(pax, 'hi'),
  message(tove, 'first time I see somebody take the upper road here and live to tell of it, honestly', {}),
  message(orla, '@viewer thank you so much for the tip Heartsie'),
  message(mira, 'waves at everyone Wavvo', { isAction: true }),
  message(pax, '@Mira you were right 😀', { reply: replyTo(mira, 'that jump was unreal') }),
  message(tove, '@viewer same here', { reply: replyTo(person('viewer', ''), 'I love this song') }),
  message(person('Unal', '#8A2BE2'), 'Grinny Grinny Grinny Clappo'),
  message(mira, 'Cheer100 keep going Cheer5000', { zibs: 5100 }),
  message(pax, 'so this just happened [dancing cat]', {
    gif: { id: 'g1', url: '/images/avatar/orla.svg', text: '[dancing cat]', start: 22 },
  }),
  message(ada, 'yes Pogglet', { gigantifiedEmote: true }),
  message(pax, 'is this thing on', { isUnpublished: true }),
  message(tove, 'buy followers at scam.test', {
    deleted: true,
    modActionType: 'timeout',
    modLogin: 'ada',
    modDurationSeconds: '600',
  }),
  message(tove, 'gone', { deleted: true }),
  message(pax, 'blocked', { hidden: true }),
  message(mira, 'hello from next door', { sourceRoomID: '901' }),
];

/**
 * One object shared by the three-month subscription and the community gift, so both show the same
 * progress, 12 of 50.
 */
const goalInfo = {
  contributionType: 'SUBS',
  currentContributions: 12,
  targetContributions: 50,
  description: 'Party stream',
};
/**
 * Spread after the author in the sponsored samples. It also supplies `userId`, which `person`
 * doesn't set, and that id is Mira's; a sponsored line by somebody else needs its own.
 */
const sponsor = { advertiserName: 'Lumo', advertiserHexColor: '#00AA77', userId: 'id-of-mira' };

/** One or more lines of each kind. */
export const sampleLines: { [Kind in ChatEventKind]: LineOf<Kind>[] } = {
  chat: messages as LineOf<'chat'>[],
  firstchatter: [
    message(pax, 'hello, I found this by accident Wavvo', { type: 'firstchatter' }) as LineOf<'firstchatter'>,
  ],
  channelpointsreward: [
    {
      ...message(mira, 'Drink some water, you have earned it'),
      type: 'channelpointsreward',
      rewardId: 'rw1',
    },
    { ...message(pax, ''), type: 'channelpointsreward', rewardId: 'rw2', color: '', badges: new Map() },
  ],
  extensionmessage: [
    {
      type: 'extensionmessage',
      ...base(),
      displayName: 'Pick-a-Path',
      color: '#9ACD32',
      badges: new Map(),
      ...textOf('The left door won with 61 % Clappo'),
      extensionClientID: 'ext',
      extensionVersion: '1.0',
    },
  ],
  vodeder: [
    {
      type: 'vodeder',
      ...base(),
      caughtMessageId: 'held-1',
      user: 'tove',
      displayName: 'Tove',
      body: 'you total muppet, learn to play',
      moderatedRanges: [{ start: 4, end: 15 }],
      emotes: [],
      caughtReason: 'vodeder',
      category: 'namecalling',
    },
  ],
  vodederstatus: (['allowed', 'denied', 'rejected'] as const).map((status) => ({
    type: 'vodederstatus',
    ...base(),
    status,
  })),
  notice: [
    { type: 'notice', ...base(), noticeId: 'msg_refused', body: 'Your message was not sent.' },
    { type: 'notice', ...base(), noticeId: 'msg_subsonly', body: 'Subscribers only' },
  ],
  subscription: [
    {
      type: 'subscription',
      ...base(),
      ...mira,
      plan: '1000',
      planName: 'Tier 1',
      isAurix: false,
      systemMessage: '',
    },
    {
      type: 'subscription',
      ...base(),
      ...tove,
      plan: '3000',
      planName: 'Tier 3',
      isAurix: false,
      systemMessage: '',
      multiMonthDuration: 3,
      goalInfo,
    },
    {
      type: 'subscription',
      ...base(),
      ...pax,
      plan: 'Aurix',
      planName: '',
      isAurix: true,
      systemMessage: '',
    },
  ],
  resub: [
    {
      type: 'resub',
      ...base(),
      ...ada,
      cumulativeMonths: 14,
      streakMonths: 3,
      shouldShareStreak: true,
      plan: '2000',
      isAurix: false,
      ...textOf('fourteen months already, still the best corner of the internet Heartsie'),
      systemMessage: '',
    },
    {
      type: 'resub',
      ...base(),
      ...pax,
      cumulativeMonths: 2,
      streakMonths: 0,
      shouldShareStreak: false,
      plan: '1000',
      isAurix: false,
      body: '',
      emotes: [],
      systemMessage: '',
      wasGift: true,
      gifterDisplayName: 'Ada',
    },
  ],
  subgift: [
    {
      type: 'subgift',
      ...base(),
      ...mira,
      isAnonymous: false,
      recipientDisplayName: 'Pax',
      recipientLogin: 'pax',
      giftMonths: 1,
      plan: '1000',
      senderCount: 5,
      systemMessage: '',
    },
    {
      type: 'subgift',
      ...base(),
      user: '',
      displayName: '',
      color: '',
      badges: new Map(),
      isAnonymous: true,
      recipientDisplayName: 'Tove',
      recipientLogin: 'tove',
      giftMonths: 6,
      plan: '2000',
      senderCount: 0,
      systemMessage: '',
    },
  ],
  communitygift: [
    {
      type: 'communitygift',
      ...base(),
      ...ada,
      isAnonymous: false,
      massGiftCount: 20,
      senderCount: 120,
      plan: '1000',
      systemMessage: '',
      goalInfo,
    },
  ],
  subsidizedsub: [{ type: 'subsidizedsub', ...base(), ...mira, ...sponsor }],
  subsidizedsubmysterygift: [
    { type: 'subsidizedsubmysterygift', ...base(), ...mira, ...sponsor, massGiftCount: 5 },
  ],
  giftsubbasematch: [{ type: 'giftsubbasematch', ...base(), ...mira, ...sponsor, giftSubMatchQuantity: 5 }],
  giftsubbonusmatch: [
    {
      type: 'giftsubbonusmatch',
      variant: 'summary',
      ...base(),
      ...mira,
      ...sponsor,
      tierNumber: 1,
      giftSubMatchQuantity: 10,
      channelDisplayName: 'Orla',
      recipientDisplayName: '',
      recipientLogin: '',
    },
    {
      type: 'giftsubbonusmatch',
      variant: 'individual',
      ...base(),
      ...mira,
      ...sponsor,
      tierNumber: 1,
      giftSubMatchQuantity: 0,
      channelDisplayName: '',
      recipientDisplayName: 'Pax',
      recipientLogin: 'pax',
    },
  ],
  emotelevelingchestshare: [
    {
      type: 'emotelevelingchestshare',
      ...base(),
      ...tove,
      openerUserId: 'id-of-tove',
      systemMessage: '',
      emotes: [
        { id: '25', token: 'Grinny', rarity: 'UNCOMMON' },
        { id: '33', token: 'Pogglet', rarity: 'DIVINE' },
        { id: '27', token: 'Heartsie', rarity: 'RARE' },
      ],
    },
  ],
  giftpaidupgrade: [
    {
      type: 'giftpaidupgrade',
      ...base(),
      ...pax,
      isAnonymous: false,
      senderName: 'Ada',
      senderLogin: 'ada',
      promoName: '',
      promoGiftTotal: 0,
    },
  ],
  aurixpaidupgrade: [{ type: 'aurixpaidupgrade', ...base(), ...pax, plan: '1000' }],
  extendsub: [{ type: 'extendsub', ...base(), ...mira, benefitEndMonth: 9 }],
  payforward: [
    {
      type: 'payforward',
      ...base(),
      ...pax,
      isCommunity: true,
      priorGifterAnonymous: false,
      priorGifterName: 'Ada',
      recipientName: '',
    },
  ],
  charitydonation: [
    {
      type: 'charitydonation',
      ...base(),
      ...tove,
      charityName: 'Sea Aid',
      donationAmount: 500,
      donationCurrency: 'EUR',
    },
  ],
  zibsbadgetier: [
    { type: 'zibsbadgetier', ...base(), ...tove, ...textOf('finally the new badge Clappo'), threshold: 1000 },
  ],
  viewermilestone: [
    {
      type: 'viewermilestone',
      ...base(),
      ...mira,
      ...textOf('ten in a row'),
      watchStreak: 10,
      copoReward: 450,
    },
  ],
  firstcheer: [{ type: 'firstcheer', ...base(), ...pax, ...textOf('Cheer1 here you go Grinny') }],
  socialsharingbadge: [
    { type: 'socialsharingbadge', ...base(), ...mira, body: '', emotes: [], currentBadgeLevel: 2 },
  ],
  modiversary: [
    { type: 'modiversary', ...base(), ...ada, ...textOf('a whole year of timeouts'), months: 12 },
  ],
  aurixcommunitygiftreceived: [
    {
      type: 'aurixcommunitygiftreceived',
      ...base(),
      receiver: 'Pax',
      sender: 'Mira',
      giftName: 'Golden Key',
    },
  ],
  announcement: (['PRIMARY', 'BLUE', 'GREEN', 'ORANGE', 'PURPLE'] as const).map((color) => ({
    type: 'announcement',
    ...base(),
    ...ada,
    ...textOf('The tournament starts in ten minutes. Sign up at vexora.test/cup Pogglet'),
    color,
  })),
  raid: [
    {
      type: 'raid',
      ...base(),
      raiderDisplayName: 'Juniper',
      raiderLogin: 'juniper',
      viewerCount: 1248,
      systemMessage: '',
    },
  ],
  unraid: [{ type: 'unraid', ...base() }],
  shoutout: [
    {
      type: 'shoutout',
      ...base(),
      targetChannelLogin: 'juniper',
      targetChannelDisplayName: 'Juniper',
      targetUserId: '905',
      targetChannelPrimaryColorHex: 'E8743B',
    },
  ],
  onetapstreakstarted: [{ type: 'onetapstreakstarted', ...base(), productId: 'heart', remainingSeconds: 15 }],
  onetapbreakpoint: [
    { type: 'onetapbreakpoint', ...base(), productId: 'heart', zibsAmount: 5000, breakpointNumber: 2 },
  ],
  onetapgiftredeemed: [
    { type: 'onetapgiftredeemed', ...base(), productId: 'heart', userDisplayName: 'Mira', zibsAmount: 5 },
  ],
  onetapstreakexpired: [
    {
      type: 'onetapstreakexpired',
      ...base(),
      productId: 'heart',
      channelDisplayName: 'Orla',
      zibsAmount: 6200,
      totalTaps: 1240,
      topContributions: [
        { userName: 'Mira', tapCount: 310 },
        { userName: 'Ada', tapCount: 144 },
        { userName: 'Pax', tapCount: 12 },
      ],
    },
  ],
  zibscharity: [
    {
      type: 'zibscharity',
      ...base(),
      total: 12480,
      charityName: 'Sea Aid',
      hashtag: '#seaaid',
      learnMore: 'https://vexora.test/seaaid',
      daysLeft: 3,
      hoursLeft: 0,
    },
  ],
  sharedchat: [
    { type: 'sharedchat', ...base(), detail: 'start', participantDisplayName: '' },
    { type: 'sharedchat', ...base(), detail: 'newParticipant', participantDisplayName: 'Juniper' },
  ],
  rewardgift: [
    { type: 'rewardgift', ...base(), ...mira, triggerType: 'CHEER', selectedCount: 3, totalRewardCount: 10 },
  ],
  inlineprivatecallout: [
    {
      type: 'inlineprivatecallout',
      ...base(),
      title: 'Ten streams in a row! Share your streak with the chat.',
      iconUrl: '/images/badge/watch-streak/10.svg',
      cta: 'Share',
      privateSID: 'p1',
      trackingType: 'watch_streak',
    },
  ],
  slowmode: [{ type: 'slowmode', ...base(), enabled: true, length: 30 }],
  followeronlymode: [{ type: 'followeronlymode', ...base(), enabled: true, length: 90 }],
  emoteonlymode: [{ type: 'emoteonlymode', ...base(), enabled: true }],
  subonlymode: [{ type: 'subonlymode', ...base(), enabled: false }],
  r9kmode: [{ type: 'r9kmode', ...base(), enabled: true }],
  roommods: [{ type: 'roommods', ...base(), moderatorLogins: ['ada', 'ben', 'mira'] }],
  chatconnected: [{ type: 'chatconnected', ...base(), channelLogin: 'orla' }],
  chatdisconnected: [{ type: 'chatdisconnected', ...base() }],
  chatreconnecting: [{ type: 'chatreconnecting', ...base() }],
  chatcleared: [{ type: 'chatcleared', ...base() }],
  liveseparator: [{ type: 'liveseparator', ...base() }],
  deletedcount: [{ type: 'deletedcount', ...base(), deletedCount: 5 }],
  unbannotice: [{ type: 'unbannotice', ...base(), note: 'Be kind this time.', requestId: 'r1' }],
  moderatoraction: [
    moderatorAction('timeout', 'tove', { duration: '600', reason: 'spam' }),
    moderatorAction('ban', 'tove'),
    moderatorAction('slow', '', { level: 'channel', args: ['30'] }),
    moderatorAction('clear', '', { level: 'channel' }),
  ],
  info: [{ type: 'info', ...base(), body: 'Chat is being translated for you.' }],
  communitychallengecontribution: [
    {
      type: 'communitychallengecontribution',
      ...base(),
      displayName: 'Mira',
      challengeName: 'Karaoke night',
      userContribution: 25000,
      otherContributors: [],
      hasMultipleChallenges: false,
    },
  ],
};

/**
 * Has to stay a function declaration: `sampleLines` calls it while being built further up, and a
 * `const` would not be initialised by then. The defaults describe an action by Ada against one
 * user. Actions on the whole channel pass an empty target and override the level.
 */
function moderatorAction(
  action: string,
  targetLogin: string,
  more: Partial<LineOf<'moderatoraction'>> = {},
): LineOf<'moderatoraction'> {
  // `more` comes last so that it can replace the defaults, as the slow mode sample does with its
  // `args` of "30".
  return {
    type: 'moderatoraction',
    ...base(),
    level: 'user',
    action,
    moderatorLogin: 'ada',
    targetLogin,
    args: [],
    duration: '',
    reason: '',
    ...more,
  };
}

/** Lines in the mix of a busy chat: mostly messages, a few special ones, and every tenth line an event. */
export function mixedLines(length: number): ChatEvent[] {
  // Ends with the message of four emotes in a row; the cheer that follows it opens the special
  // lines.
  const talk = messages.slice(0, 9);
  const special = messages.slice(9);
  // Flattens the samples in the order of their keys. Chat messages are left out because the other
  // two pools already hold them, while the "firstchatter" line stays, as its type differs.
  const events = Object.values(sampleLines as Record<string, ChatEvent[]>)
    .flat()
    .filter(({ type }) => type !== 'chat');
  return Array.from({ length }, (_, at) => {
    // Positions ending in 9 take an event, those ending in 4 a special line, and the other eight
    // in ten take talk.
    const pool = at % 10 === 9 ? events : at % 10 === 4 ? special : talk;
    // Events and special lines come up once in ten positions, so they advance by the count of
    // tens. With `at` itself, the eight special lines would be picked at 4, 14, 24 and 34 as
    // entries 4, 6, 0 and 2, and the odd ones would never appear. As it is, position 14 takes
    // entry 1, and position 84 starts again at entry 0.
    const line = pool[(pool === talk ? at : Math.floor(at / 10)) % pool.length] as ChatEvent;
    // The pools repeat, so each copy gets an id from its position, which keeps ids unique within a
    // list and equal between two calls. The sent time stays that of the sample, so times don't
    // rise steadily through the list. The copy is shallow: badges and emotes are still shared with
    // the samples.
    return { ...line, id: `mixed-${at}` };
  });
}
