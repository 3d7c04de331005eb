import { expect, it } from 'vitest';
import {
  applyStrikeActionFromPubsub,
  buildStrikeStatusAfterWarning,
  type ChatModeratorStrikeStatus,
  viewerCardModerationStatus,
} from './strike-status';

const pair = { channelID: '900', targetUserID: '7' };
const after = (kinds: string[]) =>
  kinds.reduce<ChatModeratorStrikeStatus | null>(
    (status, kind) => applyStrikeActionFromPubsub(kind, { ...pair, durationSeconds: 600 }, status),
    null,
  );

it.each<[string[], string | null, string | null]>([
  [['timeout'], 'timedout', null],
  [['timeout', 'ban'], 'banned', 'banned'],
  [['ban', 'timeout'], 'timedout', null],
  [['ban', 'untimeout'], 'banned', 'banned'],
  [['warn', 'timeout'], 'timedout', 'warned'],
  [['warn', 'ban', 'unban'], 'warned', 'warned'],
  [['warn', 'acknowledge_warning'], null, null],
])('applyStrikeActionFromPubsub: %j', (kinds, label, labelOnceExpired) => {
  const answer = { chatModeratorStrikeStatus: after(kinds) };
  expect(viewerCardModerationStatus(answer, true)).toBe(label);
  expect(viewerCardModerationStatus(answer, true, true)).toBe(labelOnceExpired);
  expect(viewerCardModerationStatus(answer, false)).toBeNull();
});

it.each([
  ['600', 600_000],
  ['10m', null],
  ['1e30', null],
  [undefined, null],
])('applyStrikeActionFromPubsub reads the duration %s', (durationSeconds, expiresInMs) => {
  const status = applyStrikeActionFromPubsub('timeout', { ...pair, durationSeconds }, null);
  expect(status).toMatchObject({ id: '900;7', timeoutDetails: { expiresInMs } });
});

it('applyStrikeActionFromPubsub ignores other kinds', () => {
  expect(after(['ban', 'delete'])).toBeNull();
});

it('buildStrikeStatusAfterWarning keeps a ban and drops null rules', () => {
  const warningDetails = { id: 'w', chatRulesCited: ['Be kind', null] };
  expect(buildStrikeStatusAfterWarning({ ...pair, warningDetails }, after(['ban']))).toMatchObject({
    banDetails: { reason: '' },
    warningDetails: { id: 'w', warnedBy: null, reason: null, chatRulesCited: ['Be kind'] },
  });
});
