// @vitest-environment node
import { describe, expect, it } from 'vitest';
import { castOf, examples } from '../../../service/push/examples';
import { createWorld } from '../../../service/world';
import * as topics from '.';

const cast = castOf(createWorld());
/**
 * The id goes only into the topic's name. The parser is the same for each id, so the cases below
 * can use whatever non-empty id they like.
 */
const { parser: parsePoll } = topics.channelPoll('900');

/** Replaces or removes a random part of the payload. */
function mutate(payload: unknown, random: () => number): unknown {
  // Covers empty values, wrong types, a numeric text, a number close to the largest finite one,
  // and records and lists with nothing useful inside. `undefined` can't come from JSON, but it
  // tests a key that is there without a value.
  const junk = [null, '', 'x', '12', 0, -1, 1e308, true, [], [null], {}, { id: {} }, undefined];
  // Expects `random` to stay below 1, or the index could pass the end. An empty list gives index 0
  // and so undefined.
  const pick = <T>(items: readonly T[]) => items[Math.floor(random() * items.length)];
  // Ends the descent. A primitive is replaced at once, and an object or list is replaced whole one
  // time in five, so junk can land at any depth, including in place of the entire payload.
  if (typeof payload !== 'object' || payload === null || random() < 0.2) return pick(junk);
  // For a list, the keys are its indexes, so entries are changed too. An empty object or list has
  // no key to pick, and gets a `type` instead.
  const key = pick(Object.keys(payload)) ?? 'type';
  // The example's payload is reused for 100 rounds, so it must stay as it is. The copy also keeps
  // lists as lists, which a spread into an object would not.
  const copy = structuredClone(payload) as Record<string, unknown>;
  // Removing a key isn't the same as setting it to undefined, and in a list it leaves a hole, so
  // both ways are tried.
  if (random() < 0.1) delete copy[key];
  else copy[key] = mutate(copy[key], random);
  return copy;
}

describe('topics', () => {
  it('name a topic only when every id is there, and keep one parser', () => {
    // These are the values of `TopicId` that a caller has before an id is known. Each must give
    // null instead of a name that ends in a bare dot.
    for (const id of [null, undefined, false, ''] as const) expect(topics.zelvane(id).topic).toBeNull();
    // One empty id out of two is enough to withhold the name.
    expect(topics.moderatorAdded('42', '').topic).toBeNull();
    // The order of the ids is part of the name: the viewer's 42 comes before the channel's 900.
    // Swapped, they would name another topic.
    expect(topics.lowTrustUsers('42', '900').topic).toMatch(/\.42\.900$/);
    expect(topics.streamChatRoomModes('900').topic).toBe('stream-chat-room-v1.900');
    // Two calls build two objects, so only their contents can be equal, while the next line
    // compares the parser by identity and across different ids.
    expect(topics.zelvane('900')).toEqual(topics.zelvane('900'));
    expect(topics.zelvane('900').parser).toBe(topics.zelvane('901').parser);
  });

  it('accept every kind of message, and reject non-objects', () => {
    for (const [name, example] of Object.entries(examples)) {
      // Each example takes the cast and returns a topic with a payload that the topic's parser
      // must accept, so a new example is checked here and in the test below without further code.
      const [{ parser }, payload] = example(cast);
      expect(parser(payload), name).not.toBeNull();
      // `[payload]` shows that a valid message wrapped in a list is still refused, and `{}` that
      // an object with no fields isn't filled up with defaults.
      for (const other of [null, undefined, 5, 'text', [], [payload], {}])
        expect(parser(other), name).toBeNull();
    }
  });

  it('never throw, whatever is sent', () => {
    const { random } = createWorld({ seed: 7 });
    for (const example of Object.values(examples)) {
      const [{ parser }, payload] = example(cast);
      for (let round = 0; round < 100; round++) {
        // Each round starts again from the intact example, so damage adds up within a round but
        // not across rounds.
        let sent = payload;
        // `times` starts at 1 or more and below 4, and the loop runs while it is above 0. A start
        // of 1.5 gives two changes (1.5, 0.5) and one of 3.9 gives four.
        for (let times = 1 + random() * 3; times > 0; times--) sent = mutate(sent, random);
        try {
          // The result is ignored, since both null and a message are fine for damaged input; only
          // an exception fails the test.
          parser(sent);
        } catch (error) {
          // Puts the damaged payload into the message, so that a failure can be turned into a case
          // of its own. JSON drops keys that hold undefined and writes null for such list entries,
          // so the printed text can differ slightly from what was sent.
          throw new Error(`Threw at ${JSON.stringify(sent)}`, { cause: error });
        }
      }
    }
  });
});

describe('payloads', () => {
  const data = <T extends object>(type: string, fields: T) => ({ type, data: fields });
  // `fields` comes last, so a case can override a default: `{ status: null }` takes the required
  // status away, while `{}` leaves a poll that is still accepted.
  const poll = (fields: object) => data('POLL_UPDATE', { poll: { id: 'p1', status: 'ACTIVE', ...fields } });
  // The spread is shallow: a case that passes `content` replaces the default one whole. That is
  // how the pin with fragments only loses its text and is rejected. `message` changes the inner
  // message, and `fields` the pin around it.
  const pin = (message: object, fields: object = {}) =>
    data('pin-message', {
      id: 'pin1',
      pinned_by: { id: 7 },
      message: { content: { text: 'Hi' }, sender: {}, ...message },
      ...fields,
    });
  // The meaning of `args` depends on the action. After the login, a timeout has its seconds and
  // then a reason, a ban has its reason, and a deletion has the message's text and then its id.
  // The `target_user_id` is a number here and must come out as the text '501'.
  const action = (moderation_action: string, args: unknown[], fields: object = {}) =>
    data('moderation_action', {
      moderation_action,
      args,
      created_by: 'ada',
      target_user_id: 501,
      ...fields,
    });
  // The two cases send the same durations, 30 and 90, and differ in the goal. A goal of 6 must
  // give 90 seconds remaining and a goal of 5 must give 30, while the step-down delay is 90 in
  // both.
  const approaching = (fields: object) => data('zelvane-approaching', { channel_id: '900', ...fields });

  const { parser: parsePin } = topics.pinnedChat('1');
  const { parser: parseApproaching } = topics.zelvaneApproaching('1');
  const { parser: parseZibs } = topics.userZibsBalance('1');
  const { parser: parseBoost } = topics.communityBoost('1');
  const { parser: parseDelay } = topics.streamChatRoomDelay('1');
  const { parser: parseStagemate } = topics.stagemateSession('1');
  const { parser: parseEmotes } = topics.userEmoteEntitlements('1');
  const { parser: parseGifts } = topics.mysteryGiftPurchase('1');
  const { parser: parseRaid } = topics.raid('1');
  const { parser: parseEarned } = topics.communityPointsAnimations('1');
  const { parser: parseRedeemed } = topics.channelPointsRewardRedeemed('1');

  // Each row holds a name, a parser, a payload and what is expected. Null means that the payload
  // must be rejected; otherwise only the listed fields are compared, so a row names just what it
  // is about. For instance, ' 12 ' must become 12, because `Number` ignores the spaces, and 'soon'
  // becomes 0, because NaN isn't finite.
  it.each<[string, (payload: unknown) => unknown, payload: unknown, expected: unknown]>([
    ['a poll without choices', parsePoll, poll({}), { choices: [], totalVotes: 0, settings: null }],
    [
      'numbers sent as text, and a word as no number',
      parsePoll,
      poll({ duration_seconds: ' 12 ', remaining_duration_milliseconds: 'soon' }),
      { durationSeconds: 12, remainingDurationMilliseconds: 0 },
    ],
    ['a poll without status', parsePoll, poll({ status: null }), null],
    [
      'a boost that was called off',
      parseBoost,
      data('community-boost-end', { boost_orders: [{ ID: 3 }], total_goal_target: 9 }),
      { orderID: '3', ended: true, fulfilled: false, totalGoalTarget: 9 },
    ],
    [
      'a goal inside a contribution',
      topics.parseCommunityGoalUpdate,
      data('community-goal-contribution', { contribution: { goal: { id: 'g', status: 'odd' } } }),
      { id: 'g', status: 'UNSTARTED', goalType: 'UNKNOWN', image: null, deleted: false },
    ],
    [
      'a leaderboard with a nameless entry and half a trigger',
      topics.parseUserLeaderboardPayload,
      { top: [{ rank: 1 }, { entry_key: 5, rank: 2 }], event: { entry_key: 5, metadata: { login: 'mira' } } },
      { type: 'zibs-leaderboard-event', top: [{ userId: '5', rank: 2, score: 0 }] },
    ],
    ['a pin without text', parsePin, pin({ content: { fragments: [{ text: 'Hi' }] } }), null],
    ['a pin named by its message', parsePin, pin({ id: 'm1' }, { id: null }), { data: { id: 'm1' } }],
    [
      'badges, metadata and what a fragment is',
      parsePin,
      pin({
        sender: { badges: [{ id: 'moderator' }, { id: 'subscriber', version: 12 }, 5] },
        metadata: { zibsAmount: '12 Zibs' },
        content: {
          text: 'Hi',
          fragments: [{ text: 'Hi', emoticon: { emoticonID: '25' }, user_mention: { login: 'ada' } }],
        },
      }),
      {
        data: {
          message: {
            sender: { badges: { moderator: '1', subscriber: '12' } },
            metadata: { zibsAmount: 12 },
            content: { fragments: [{ text: 'Hi', emoticon: { emoticonID: '25' } }] },
          },
        },
      },
    ],
    ['a raid whose id is a number', parseRaid, { type: 'raid_go_v2', raid: { id: 5 } }, null],
    [
      'gifts without tier',
      parseGifts,
      { type: 'mystery-gift-purchase', count: '3', uuid: 'u', user_name: 'mira' },
      { count: 3, tier: '1000', display_name: 'mira' },
    ],
    ['no gifts at all', parseGifts, { type: 'mystery-gift-purchase', count: 0, uuid: 'u' }, null],
    [
      'a shared chat without its list',
      topics.sharedChatSession('1').parser,
      data('session-started', { session: { session_id: 5, created_at: 'then' } }),
      { data: { session: { session_id: '5', participants: [], created_at: 'then' } } },
    ],
    [
      'an approach of more than five events',
      parseApproaching,
      approaching({ goal: 6, events_remaining_durations: { 1: 30, 2: 90 } }),
      { stepDownDelaySeconds: 90, approachingSecondsRemaining: 90, eventsRemainingBuckets: 2 },
    ],
    [
      'an approach of five',
      parseApproaching,
      approaching({ goal: 5, events_remaining_durations: { 1: 30, 2: 90 }, zelvane_type: 'REGULAR' }),
      { stepDownDelaySeconds: 90, approachingSecondsRemaining: 30, zelvaneType: undefined },
    ],
    ['a hit without a name', topics.trovikHitFromWire, { displayName: '  ', hitSize: 'SMALL' }, null],
    [
      'a delay that rounds',
      parseDelay,
      data('updated_room', { room: { channel_id: 9, modes: { chat_delay_duration_seconds: 0.0004 } } }),
      { channelID: '9', chatDelayMs: 0 },
    ],
    [
      'a delay sent as text',
      parseDelay,
      data('updated_room', { room: { channel_id: 9, modes: { chat_delay_duration_seconds: '3' } } }),
      null,
    ],
    [
      'a delay without end',
      parseDelay,
      JSON.parse(
        '{"type":"updated_room","data":{"room":{"channel_id":"9","modes":{"chat_delay_duration_seconds":1e999}}}}',
      ),
      null,
    ],
    [
      'a notification that is only a display',
      topics.parseOnsiteNotification,
      { data: { display_type: 'TOAST' } },
      { displayType: 'TOAST', id: undefined },
    ],
    [
      'a bonus factor',
      parseEarned,
      data('active-multipliers-updated', {
        active_multipliers: { channel_id: '900', multipliers: [{ factor: 0.2 }, { factor: 9 }] },
      }),
      { type: 'multiply-bonus', factor: 1.2 },
    ],
    [
      'a redemption that comes through the chat',
      parseRedeemed,
      data('reward-redeemed', {
        redemption: { id: 'r', user: {}, reward: { id: 'w', is_user_input_required: true } },
      }),
      null,
    ],
    [
      'missed streams',
      (payload) => topics.parseMissedStreams(payload),
      [{ broadcast_ids: [5, '', null, 'b'] }, 'junk'],
      [{ channelID: '', broadcastIDs: ['5', 'b'], status: '', createdAt: '' }],
    ],
    [
      'Zibs that were not granted',
      parseZibs,
      {
        message_type: 'balance_update',
        data: { balance: 5, channel_total: null, grant_context: 'SPENDER_REWARDS', change_in_balance: 5 },
      },
      { grantedSpenderRewardsZibs: 0 },
    ],
    [
      'an emote that takes the id of its set',
      parseEmotes,
      {
        action: 'REVOKE',
        userId: '42',
        emoteSets: [{ id: '33', emotes: [{ id: '25', token: 'Grinny' }, {}] }],
      },
      { user_id: '42', emote_sets: [{ owner: null, emotes: [{ set_id: '33', type: null }] }] },
    ],
    [
      'emotes without tokens',
      parseEmotes,
      { action: 'GRANT', user_id: '42', emote_sets: [{ id: '3', emotes: [{ id: '2' }] }] },
      null,
    ],
    ['the end of an unnamed call', parseStagemate, { type: 'call-ended' }, { sessionID: '', ended: true }],
    ['an unnamed call', parseStagemate, { type: 'call-started' }, null],

    // One message of the moderators, as each of its readers has it
    [
      'a timeout for the chat',
      topics.parseChatModerationAction,
      action('timeout', ['Mira', 600]),
      { actionType: 'timeout', targetLogin: 'mira', durationSeconds: '600' },
    ],
    [
      'a lifted ban, which takes no lines away',
      topics.parseChatModerationAction,
      action('unban', ['mira']),
      null,
    ],
    [
      'a deletion for the chat',
      topics.parseChatModerationAction,
      action('delete', ['mira', 'the text', 'm1']),
      { targetMessageID: 'm1', durationSeconds: undefined },
    ],
    [
      'a timeout without digits for the viewer',
      topics.parseSelfModerationStatus,
      action('timeout', ['me', 'long', 'spam']),
      { durationSeconds: null, reason: 'spam', targetUserID: '501' },
    ],
    [
      'a timeout of nothing as a notice',
      topics.parseModerationActionNotice,
      action('timeout', ['Mira', 0]),
      { targetLogin: 'mira', durationSeconds: undefined, reason: undefined },
    ],
    [
      'a ban in the log',
      topics.parseModLogEntry,
      action('ban', ['mira', 'spam']),
      { level: 'user', targetLogin: 'mira', duration: '', reason: 'spam' },
    ],
    [
      'a timeout in the log',
      topics.parseModLogEntry,
      action('timeout', ['mira', '600']),
      { duration: '600', reason: '' },
    ],
    [
      'a delete in the log',
      topics.parseModLogEntry,
      action('delete', ['mira', 'the text', 'm1']),
      { targetLogin: 'mira', duration: '', reason: '' },
    ],
    [
      'slow mode in the log',
      topics.parseModLogEntry,
      action('slow', ['30']),
      { level: 'channel', args: ['30'] },
    ],
  ])('read %s', (_name, parse, payload, expected) => {
    const message = parse(payload);
    // Has to come before the split below, because `Object.entries` throws on null.
    if (expected === null) return expect(message).toBeNull();
    // What is undefined here is left out of the message.
    const [absent, present] = [true, false].map((isAbsent) =>
      Object.entries(expected as object).filter(([, value]) => (value === undefined) === isAbsent),
    );
    // A list is compared as it is, since rebuilding it from its entries would turn it into a plain
    // object. Fields expected as undefined are sorted out at the top level only, so a row can't
    // ask for a nested field to be absent in this way.
    expect(message).toMatchObject(Array.isArray(expected) ? expected : Object.fromEntries(present ?? []));
    for (const [name] of absent ?? []) expect(message).not.toHaveProperty(name);
  });

  it('place what VodeDer flagged by code points', () => {
    // The waving hand is one code point but two UTF-16 units. Counted by `length`, 'bc' would
    // start at 3 instead of 2, and each later position would be off by one as well.
    const held = topics.parseVodeDerCaughtMessage({
      data: {
        id: 'h1',
        status: 'allowed',
        message: {
          sender: { login: 'Mira', id: 501 },
          content: {
            text: 'unused',
            fragments: [
              { text: '👋a' },
              { text: 'bc', vodeder: {} },
              'junk',
              { text: 'de', emoticon: { emoticonID: '25' } },
            ],
          },
        },
      },
    });
    // Both ends are inclusive: '👋a' takes 0 and 1, 'bc' 2 to 3 and 'de' 4 to 5. The 'junk' entry
    // adds nothing to the body or the positions. The body is joined from the fragments, so
    // `content.text` must not show up. The name falls back to the lowercased login, and the time
    // to 0.
    expect(held).toEqual({
      caughtMessageId: 'h1',
      status: 'ALLOWED',
      userLogin: 'mira',
      displayName: 'mira',
      senderUserId: '501',
      body: '👋abcde',
      sentAtMs: 0,
      moderatedRanges: [{ start: 2, end: 3 }],
      emotes: [{ id: '25', start: 4, end: 5 }],
    });
  });

  it('tell a Zelvane from a Trovik, and what is shared', () => {
    const { parser } = topics.zelvane('900');
    // Fills in the id, so that each call below shows only the fields that matter to it.
    const read = (type: string, fields: object) => parser(data(type, { id: 'z1', ...fields }));
    // Compares the whole message, so an extra field with a value fails. A level sent as 0 must
    // come out as 1, and the goal sent as '100' as a number.
    expect(
      read('zelvane-progression', {
        sequence_id: 7,
        progress: { level: { value: 0 }, value: 40, goal: '100' },
      }),
    ).toEqual({
      type: 'zelvane-progression',
      id: 'z1',
      sequenceId: 7,
      level: 1,
      progression: 40,
      goal: 100,
      ended: false,
    });
    // Both kinds start with the same message type, so the nested `__typename` is what this case
    // relies on to tell a Trovik.
    const trovik = {
      variantTrainDetails: { __typename: 'TrovikTrainDetails', deteriorationStage: 'DETERIORATED' },
    };
    expect(read('zelvane-start', trovik)).toMatchObject({
      isTrovik: true,
      trovikDeteriorationStage: 'DETERIORATED',
    });
    // A separate check, because `toMatchObject` passes over fields it wasn't asked about, and a
    // leftover `zelvaneType` would go unnoticed.
    expect(read('zelvane-start', trovik)).not.toHaveProperty('zelvaneType');
    // The payload has two totals: 90 for the whole and 60 for channel 900's share. `progressTotal`
    // must be the 90. Only SUBS took part, so the count for Zibs falls back to 0, and the shared
    // details alone make `isShared` true.
    expect(
      read('zelvane-end', {
        participations: [{ source: 'SUBS', quantity: 5 }],
        progress: { total: 90 },
        sharedZelvaneDetails: { sharedProgress: [{ user: { id: '900' }, channelProgress: { total: 60 } }] },
      }),
    ).toMatchObject({
      ended: true,
      isShared: true,
      progressTotal: 90,
      participationSubs: 5,
      participationZibs: 0,
    });
  });
});
