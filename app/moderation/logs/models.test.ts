import { createIntl } from 'react-intl';
import { expect, it, vi } from 'vitest';
import { buildModLogsActionsState } from './actions/model';
import { formatCommentDate, mergeComments } from './comments/model';
import { appendPage, createLoadMoreBackstop } from './list/paging';
import { buildVCMLListItems, mergeMessages, type VCMLMessage, vcmlFromEdge } from './messages/model';
import { countTextsOf, deriveModLogsCounts } from './summary/counts';
import { shouldShowModLogs } from './summary/use-viewer-card-mod-logs';

it.each([
  ['nobody', undefined, true, true, false],
  ['the target', 'target', true, true, false],
  ['the owner, whatever the setting', 'owner', false, false, true],
  ['a moderator', 'mod', true, true, true],
  ['a moderator while the setting is off', 'mod', true, false, false],
  ['a viewer without the permission', 'mod', false, true, false],
])('shouldShowModLogs: %s', (_, viewer, mayView, canAccessViewerCardModLogs, isShown) => {
  const data = {
    currentUser: viewer ? { id: viewer } : null,
    targetUser: { id: 'target' },
    channelUser: { id: 'owner' },
    channel: { moderationSettings: { canAccessViewerCardModLogs } },
  };
  expect(shouldShowModLogs(data, mayView)).toBe(isShown);
});

const edges = (length: number) => ({ edges: Array.from({ length }) });

it.each([
  [null, [null, null, null]],
  [
    { messages: { count: 999 }, bans: { count: 0 }, timeouts: { count: 150 }, comments: edges(99) },
    ['999', '0/99+', '99'],
  ],
  [{ messages: { count: 1000 }, warnings: { count: 0 }, comments: edges(100) }, ['999+', '0', '99+']],
  [{ messages: {}, bans: {}, comments: { edges: null } }, [null, null, null]],
])('countTextsOf caps counts and leaves out unknown ones: %#', (viewerCardModLogs, texts) => {
  expect(Object.values(countTextsOf(deriveModLogsCounts({ viewerCardModLogs } as never)))).toEqual(texts);
});

const message = (id: string, sentAtMs: number, fields: object = {}) =>
  ({ kind: 'chat', id, sentAtMs, ...fields }) as VCMLMessage;

it('mergeMessages skips allowed copies before duplicates, and breaks ties by id', () => {
  const pending = message('held', 1, { kind: 'caught', status: 'PENDING' });
  const merged = mergeMessages(
    [message('held', 1, { kind: 'caught', status: 'ALLOWED' }), message('a', 5)],
    [message('a', 9), message('b', 5), pending],
  );
  expect(merged).toEqual([message('b', 5), message('a', 5), pending]);
});

it('buildVCMLListItems puts a date after the oldest message of each local day', () => {
  const at = (day: number, hour: number) => new Date(2025, 2, day, hour).getTime();
  const items = buildVCMLListItems([
    message('c', at(9, 23)),
    message('b', at(9, 0)),
    message('a', at(8, 23)),
  ]);
  expect(items.map(({ key }) => key)).toEqual([
    'c',
    'b',
    'date-Sun Mar 09 2025',
    'a',
    'date-Sat Mar 08 2025',
  ]);
});

it('vcmlFromEdge tolerates values and types that it does not know', () => {
  const node = {
    __typename: 'ViewerCardModLogsCaughtMessage',
    id: 'held',
    status: 'LOST',
    sentAt: 'yesterday',
    caughtMessageReason: { mainReason: 'WHIM', vodederFailure: { category: 'INVALID' } },
  };
  const converted = vcmlFromEdge({ node } as never);
  expect(converted).toMatchObject({ status: 'EXPIRED', reason: 'INVALID', sentAtMs: 0, body: '' });
  expect(converted).not.toHaveProperty('category');
  expect(vcmlFromEdge({ node: { __typename: 'Future' } } as never)).toBeNull();
});

const FAILED = { __typename: 'ModLogsTargetedActionsError' };
const NONE = { __typename: 'ModLogsTargetedActionsConnection', edges: [] };
const ONE = { ...NONE, edges: [{ node: { id: '1', timestamp: '2025-03-09T10:00:00Z' } }] };
const ALL_FAILED = new Proxy({}, { get: () => FAILED });

it.each([
  ['hidden', { unbans: ONE }, false],
  ['error', ALL_FAILED, false],
  ['empty', { bans: FAILED, timeouts: NONE }, false],
  ['out-of-sync', { bans: NONE }, true],
  ['list', { bans: FAILED, unbans: ONE }, true],
])('buildModLogsActionsState: %s', (kind, lists, isModerated) => {
  expect(buildModLogsActionsState(lists as never, isModerated).kind).toBe(kind);
});

it('appendPage keeps the list when a page is an error or empty, and drops repeated nodes', () => {
  const answer = (comments: object) => ({ viewerCardModLogs: { comments } });
  const page = (...ids: string[]) => answer({ edges: ids.map((id) => ({ node: { id } })) });
  const append = (fetchMoreResult: ReturnType<typeof answer>) =>
    appendPage('comments')(page('a', 'b'), { fetchMoreResult });
  expect(append(answer({ code: 'UNKNOWN' }))).toEqual(page('a', 'b'));
  expect(append(page())).toEqual(page('a', 'b'));
  expect(append(page('b', 'c'))).toEqual(page('a', 'b', 'c'));
});

it.each([
  [true, 840, 1],
  [true, 839, 0],
  [false, 900, 0],
])('createLoadMoreBackstop: enabled %s, at %i of 1000', (enabled, y, calls) => {
  const loadMore = vi.fn();
  const nativeEvent = {
    contentSize: { height: 1000 },
    layoutMeasurement: { height: 100 },
    contentOffset: { y },
  };
  createLoadMoreBackstop(enabled, loadMore)({ nativeEvent } as never);
  expect(loadMore).toHaveBeenCalledTimes(calls);
});

it('mergeComments lists a comment of both lists as own, and hides empty ones', () => {
  const edge = (id: string, day: number, text = id) =>
    ({ node: { id, text, timestamp: `2025-03-0${day}T00:00:00Z` } }) as never;
  const merged = mergeComments([edge('both', 1), edge('empty', 3, '')], [edge('both', 1), edge('theirs', 2)]);
  expect(merged.map((comment) => [comment.id, comment.isSharedFromAnotherChannel])).toEqual([
    ['theirs', true],
    ['both', false],
  ]);
});

it.each([
  [-5_000, 'now'],
  [59_999, 'now'],
  [60_000, '1 minute ago'],
  [3_599_999, '59 minutes ago'],
  [3_600_000, '1 hour ago'],
  [86_399_999, '23 hours ago'],
  [86_400_000, '3/9/2025'],
])('formatCommentDate at the age of %i ms', (age, text) => {
  const written = new Date(2025, 2, 9).getTime();
  expect(formatCommentDate(written, createIntl({ locale: 'en' }), written + age)).toBe(text);
});
