/*
 * Checks the pure parts of the model: how service data becomes comments and eligibility, and how a
 * follow wait is counted down. Partial objects are cast to the query types, so a case holds just
 * the fields that its parser needs.
 */
import { expect, it } from 'vitest';
import { noteServiceTime } from '#app/platform';
import { parseClipComment, toReplyTarget } from './comment';
import type { CommentNode, EligibilityData } from './documents';
import { followDurationParts, parseCommentEligibility, remainingFollowMinutes } from './eligibility';

// The fruit is one character to the service but two units in a JavaScript string, so 2 to 2
// becomes 2 up to 4. The text has four characters, so index 4 is out of range; such a range is
// dropped, as are reversed and negative ones.
it.each([
  [2, 2, [{ from: 2, toExclusive: 4 }]],
  [0, 3, [{ from: 0, toExclusive: 5 }]],
  [0, 4, []],
  [2, 1, []],
  [-1, 1, []],
])('parseClipComment converts the emote range %i to %i', (from, to, emotes) => {
  const node = { body: 'ab🍎c', author: { id: '1' }, emotes: [{ emoteID: '25', from, to }] };
  expect(parseClipComment(node as CommentNode)?.emotes).toMatchObject(emotes);
});

it.each([
  ['the comment itself', null, 'one'],
  ['the comment above it, for a reply', { id: 'top' }, 'top'],
])('toReplyTarget answers %s', (_, parentComment, commentID) => {
  const comment = parseClipComment({
    id: 'one',
    body: 'hi',
    author: { id: '1' },
    parentComment,
  } as CommentNode);
  expect(comment && toReplyTarget(comment)).toMatchObject({ commentID });
});

// The first code decides. `constructor` is a name that a lookup in a plain object would find by
// inheritance; the map doesn't.
it.each([
  [['USER_NOT_SUBSCRIBED', 'USER_NOT_FOLLOWING'], { kind: 'subscriber-required' }],
  [
    ['FOLLOWING_LENGTH_REQUIREMENT_NOT_MET'],
    { kind: 'follow-duration-required', requiredMinutes: 0, followedAtMs: null },
  ],
  [['constructor'], { kind: 'unknown' }],
  [[], { kind: 'unknown' }],
])('parseCommentEligibility reads the codes %j', (errorCodes, expected) => {
  const data = { clip: { self: { commentCreationEligibility: { isAllowed: false, errorCodes } } } };
  expect(parseCommentEligibility(data as EligibilityData)).toEqual(expected);
});

it('parseCommentEligibility tells by the phone’s clock when the viewer has followed', () => {
  // Whole seconds, since the `Date` header can't carry milliseconds.
  const phoneMs = Math.floor(Date.now() / 1000) * 1000;
  // The service's clock now runs five minutes behind the phone's. A follow stamped six minutes
  // before the phone's time is thus one minute old.
  noteServiceTime(new Headers({ Date: new Date(phoneMs - 300_000).toUTCString() }), phoneMs);
  const commentCreationEligibility = { errorCodes: ['FOLLOWING_LENGTH_REQUIREMENT_NOT_MET'] };
  const follower = { followedAt: new Date(phoneMs - 360_000).toISOString() };
  const data = { clip: { self: { commentCreationEligibility }, broadcaster: { self: { follower } } } };
  expect(parseCommentEligibility(data as EligibilityData)).toMatchObject({ followedAtMs: phoneMs - 60_000 });
});

// 3,599,000 ms are 59 full minutes, which leaves 1 of 60. After 150 minutes the rest stops at 0,
// and without a follow all 60 remain.
it.each([
  [0, 3_599_000, { unit: 'minute', count: 1 }],
  [0, 9_000_000, { unit: 'minute', count: 0 }],
  [null, 9_000_000, { unit: 'hour', count: 1 }],
])('followDurationParts counts down in whole units: followed at %s, now %i', (followedAtMs, nowMs, parts) => {
  expect(followDurationParts(remainingFollowMinutes(followedAtMs, 60, nowMs))).toEqual(parts);
});
