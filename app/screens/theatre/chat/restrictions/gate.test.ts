// @vitest-environment node
import { expect, it } from 'vitest';
import { EMPTY_ROOM_MODES, type RoomModes } from '#app/chat';
import { noteServiceTime } from '#app/platform';
import { type AccountRestrictionGate, enforcedAccountReasons } from './account-reasons';
import {
  type ActiveStrike,
  activeChatRestriction,
  type GateFacts,
  type GateRequest,
  sendBlockingRestriction,
} from './gate';
import {
  ALL_ROOM_MODES_ENFORCED,
  activeRoomModeReason,
  deriveRestrictions,
  type EnforceableRoomMode,
  restrictionsFromRoomModes,
  roomModeBlocksInput,
} from './room-modes';

/**
 * One row of the table below: the gate's own facts and flags, plus the ingredients from which the
 * test derives `restrictions`. That field is omitted so that a row can't supply one that
 * contradicts its `modes`. An empty row is a room without modes and a viewer without account
 * reasons.
 */
interface Situation extends Partial<Omit<GateFacts, 'restrictions'>>, GateRequest {
  modes?: Partial<RoomModes>;
  /**
   * The modes that count for this viewer. Left out, all of them do; an empty list lifts them all,
   * so slow mode then neither stops a message nor explains the room.
   */
  enforced?: EnforceableRoomMode[];
  /** Seconds since the viewer's last message. */
  sentAgo?: number;
  /**
   * Whether the single block of emote-only mode has been used up.
   */
  seenEmoteOnly?: boolean;
  /**
   * Unlike `hasOnlyEmotes`, which lets one message through, this removes the mode from the derived
   * restrictions, so nothing is left to explain either.
   */
  isEmoteOnlyExempt?: boolean;
}

const NOW = 1_767_000_000_000;
const subsOnly = { subsOnly: true };
/**
 * Zero minutes still means followers only, without a minimum age: a viewer who doesn't follow is
 * stopped, and one with 0 seconds remaining passes.
 */
const followers = (followerOnlyMinutes: number) => ({ followerOnlyMinutes });
/**
 * With 30 seconds, a message 29.9 seconds after the last is stopped and one at exactly 30 goes
 * through.
 */
const slow = { slowModeSeconds: 30, slowModeEnabled: true };
const emoteOnly = { emoteOnly: true };
const r9k = { r9k: true };

/** What stops a message, what explains the room, and whether the field stays closed. */
it.each<[Situation, stops: string | null, explains: string | null, isClosed?: boolean]>([
  [{}, null, null],
  [{ modes: subsOnly }, 'subsOnly', 'subsOnly', true],
  [{ modes: subsOnly, skipSubsOnly: true }, null, 'subsOnly'],
  [{ modes: subsOnly, isCommand: true }, null, 'subsOnly', true],
  [{ modes: subsOnly, enforced: ['SLOW_MODE'] }, null, null],
  [{ modes: followers(0) }, 'followerOnly', 'followerOnly', true],
  [{ modes: followers(0), followSecondsRemaining: 0 }, null, 'followerOnly'],
  [{ modes: followers(10), followSecondsRemaining: 60 }, 'followerOnly', 'followerOnly', true],
  [{ modes: { ...followers(10), ...subsOnly } }, 'subsOnly', 'subsOnly', true],
  [{ modes: emoteOnly }, 'emoteOnly', 'emoteOnly'],
  [{ modes: emoteOnly, seenEmoteOnly: true }, null, 'emoteOnly'],
  [{ modes: emoteOnly, hasOnlyEmotes: true }, null, 'emoteOnly'],
  [{ modes: emoteOnly, isEmoteOnlyExempt: true }, null, null],
  [{ modes: slow }, null, 'slowMode'],
  [{ modes: slow, sentAgo: 29.9 }, 'slowMode', 'slowMode'],
  [{ modes: slow, sentAgo: 30 }, null, 'slowMode'],
  // The clock was set back by an hour.
  [{ modes: slow, sentAgo: -3590 }, null, 'slowMode'],
  [{ modes: slow, sentAgo: 1, enforced: [] }, null, null],
  [{ modes: { ...slow, ...emoteOnly }, sentAgo: 1, seenEmoteOnly: true }, 'slowMode', 'emoteOnly'],
  [{ modes: r9k }, null, 'r9k'],
  [{ accountReasons: ['VERIFIED_ONLY', 'USER_HAS_CHAT_CONSEQUENCE'] }, 'USER_HAS_CHAT_CONSEQUENCE', null],
  [{ accountReasons: ['VERIFIED_ONLY'], isCommand: true }, 'VERIFIED_ONLY', null],
  [{ accountReasons: ['SOMETHING_NEW'] }, null, null],
])('sendBlockingRestriction with %j is %s, shown: %s', (situation, stops, explains, isClosed = false) => {
  const { modes, enforced, sentAgo, seenEmoteOnly = false, ...given } = situation;
  // `sentAgo` becomes a timestamp: 29.9 gives `NOW` minus 29,900 ms. The row with -3590 puts the
  // last message 3,590 seconds in the future, as for one sent 10 seconds before the clock went
  // back an hour, and it must not cause an hour's wait.
  const restrictions = restrictionsFromRoomModes(
    { ...EMPTY_ROOM_MODES, ...modes },
    sentAgo === undefined ? null : NOW - sentAgo * 1000,
    NOW,
    enforced ? new Set(enforced) : ALL_ROOM_MODES_ENFORCED,
    given.isEmoteOnlyExempt,
  );
  // The order of the spreads matters: a row's values replace the defaults, and the derived
  // `restrictions` come last.
  const facts = { accountReasons: [], followSecondsRemaining: null, ...given, restrictions };
  const stopped = sendBlockingRestriction({ ...facts, seen: { emoteOnly: seenEmoteOnly } });
  // The `in` check narrows the union, as a strike has no `reason` of its own at this level.
  expect(stopped && 'reason' in stopped ? stopped.reason : null).toBe(stops);
  // The explanation is checked apart from the block because they can differ: with slow and
  // emote-only mode both on and the emote notice seen, slow mode stops the message while
  // emote-only is still the mode explained.
  expect(activeRoomModeReason(restrictions)).toBe(explains);
  // The field closes only for subscribers-only and follower-only mode. No command flag is passed,
  // so a command can be sendable while the field counts as closed.
  expect(roomModeBlocksInput(restrictions, facts.followSecondsRemaining, given.skipSubsOnly)).toBe(isClosed);
});

// Each candidate from `room` up to the strike is added on top of the ones before, so every
// expected result also shows that the higher rank hides the lower ones.
it('activeChatRestriction ranks a strike, an account reason, a named mode and the room', () => {
  const quiet = deriveRestrictions({ lines: [], lastSentAtMs: NOW, nowMs: NOW });
  const room = { restrictions: { ...quiet, ...subsOnly } };
  // Names a mode that differs from the room's `subsOnly`, which proves that the given name wins
  // over the derived one.
  const named = { ...room, roomModeReason: 'slowMode' } as const;
  const account = { ...named, accountRestriction: 'VERIFIED_ONLY' } as const;
  const strike = { type: 'ban' } as ActiveStrike;
  expect(
    [{ ...account, strike }, account, named, room, { restrictions: quiet }].map(activeChatRestriction),
  ).toEqual([
    { kind: 'strike', strike },
    { kind: 'account', reason: 'VERIFIED_ONLY' },
    { kind: 'roomMode', reason: 'slowMode' },
    { kind: 'roomMode', reason: 'subsOnly' },
    null,
  ]);
});

const minutesAgo = (minutes: number) => new Date(NOW - minutes * 60_000).toISOString();
/**
 * A viewer with no verification, role or follow, so rows need to add only what they test. The
 * account is 10,000 minutes old, almost a week, and therefore passes the 60-minute minimum unless
 * a row makes it younger.
 */
const NOBODY: AccountRestrictionGate = {
  options: null,
  isEmailVerified: false,
  isPhoneNumberVerified: false,
  accountCreatedAt: minutesAgo(10_000),
  isModerator: false,
  isVIP: false,
  isSubscriber: false,
  isFirstTimeChatter: false,
  followedAt: null,
};
const asks = (partialPhoneVerificationConfig: object) => ({
  options: { phoneVerificationMode: 'PARTIAL', partialPhoneVerificationConfig },
});
/**
 * The limit is inclusive: an account of 59.9 minutes is held back and one of 60 passes. An
 * unreadable creation date is held back too.
 */
const youngAccount = { shouldRestrictBasedOnAccountAge: true, minimumAccountAgeInMinutes: 60 };
const follows = { shouldRestrictBasedOnFollowerAge: true, minimumFollowerAgeInMinutes: 60 };

// Each row gives one reason, the facts that differ from `NOBODY`, and whether the reason still
// applies. An unknown verification mode still holds, and being a moderator doesn't lift a chat
// consequence.
it.each<[string, Partial<AccountRestrictionGate>, holds: boolean]>([
  ['VERIFIED_PHONE_NUMBER_ONLY', { options: { phoneVerificationMode: 'ALL' } }, true],
  ['VERIFIED_PHONE_NUMBER_ONLY', { options: { phoneVerificationMode: 'SOMETHING_NEW' } }, true],
  ['VERIFIED_PHONE_NUMBER_ONLY', { options: { phoneVerificationMode: 'NONE' } }, false],
  ['VERIFIED_PHONE_NUMBER_ONLY', { isPhoneNumberVerified: true }, false],
  [
    'VERIFIED_PHONE_NUMBER_ONLY',
    { options: { phoneVerificationMode: 'ALL', isSubscriberExempt: true }, isSubscriber: true },
    false,
  ],
  ['VERIFIED_PHONE_NUMBER_ONLY', { ...asks(youngAccount), accountCreatedAt: minutesAgo(59.9) }, true],
  ['VERIFIED_PHONE_NUMBER_ONLY', { ...asks(youngAccount), accountCreatedAt: minutesAgo(60) }, false],
  ['VERIFIED_PHONE_NUMBER_ONLY', { ...asks(youngAccount), accountCreatedAt: 'once' }, true],
  ['VERIFIED_PHONE_NUMBER_ONLY', asks(follows), true],
  ['VERIFIED_PHONE_NUMBER_ONLY', { ...asks(follows), followedAt: minutesAgo(61) }, false],
  ['VERIFIED_EMAIL_ONLY', { isPhoneNumberVerified: true }, true],
  ['VERIFIED_EMAIL_ONLY', { isEmailVerified: true }, false],
  ['REQUIRE_VERIFIED_PHONE_NUMBER', { isSubscriber: true }, true],
  ['REQUIRE_VERIFIED_PHONE_NUMBER', { isVIP: true }, false],
  ['USER_HAS_CHAT_CONSEQUENCE', { isModerator: true }, true],
])('enforcedAccountReasons: %s holds for %j: %s', (reason, gate, holds) => {
  const reasons = [reason];
  const enforced = enforcedAccountReasons(reasons, { ...NOBODY, ...gate }, NOW);
  // `toBe` demands the very same array, so returning an equal copy when nothing is dropped would
  // fail.
  if (holds) expect(enforced).toBe(reasons);
  else expect(enforced).toEqual([]);
});

it('enforcedAccountReasons: a follow is as old on a phone that is five minutes behind', () => {
  const phoneMs = Date.now();
  const serviceMs = phoneMs + 300_000;
  noteServiceTime(new Headers({ Date: new Date(serviceMs).toUTCString() }), phoneMs);
  // The follow is 62 minutes old by the service's clock but only 57 by the phone's, so without the
  // correction the 60-minute minimum would still hold the viewer back. The two spare minutes also
  // absorb the fraction of a second that the `Date` header drops.
  const gate = { ...NOBODY, ...asks(follows), followedAt: new Date(serviceMs - 62 * 60_000).toISOString() };
  expect(enforcedAccountReasons(['VERIFIED_PHONE_NUMBER_ONLY'], gate, phoneMs)).toEqual([]);
});
