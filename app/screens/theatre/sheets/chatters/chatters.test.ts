/*
 * Checks the two pure parts behind the chatters list, the derivation of sections and the placing
 * of cells, and the hook that stores measured heights. Answers are built by a small helper and the
 * geometry gets fixed sections, so nothing is requested or drawn.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import { buildRosterGeometry, cellLayoutAt, ROW_HEIGHT_KEY, useChattersCellGeometry } from './geometry';
import type { ChattersAnswer } from './query';
import { chatterCount, deriveChatterSections, displaySections, isChatterListEmpty } from './sections';

/**
 * The channel is live unless null is passed for the stream. Roles that are not named stay
 * undefined, which the derivation has to accept, and the cast hides these gaps from the compiler.
 */
function answerWith(lists: Record<string, string[]>, stream: object | null = { id: '1' }) {
  const chatters = Object.fromEntries(
    Object.entries(lists).map(([role, logins]) => [role, logins.map((login) => ({ login }))]),
  );
  return { user: { stream, channel: { name: 'orla', chatters } } } as unknown as ChattersAnswer;
}

it('deriveChatterSections adds a live channel’s owner, drops empty logins, and lists bots only when enabled', () => {
  const lists = { viewers: ['bo'], chatbots: ['bot'], vips: ['ada'], staff: [''] };
  const rolesOf = (answer: ChattersAnswer, chatbotsEnabled: boolean) =>
    deriveChatterSections(answer, { chatbotsEnabled }).map(({ role }) => role);
  // No broadcasters are listed, so the live channel's name fills that section. The staff list
  // holds one empty login and disappears.
  expect(rolesOf(answerWith(lists), true)).toEqual(['broadcaster', 'vip', 'chatbot', 'viewer']);
  expect(rolesOf(answerWith(lists, null), false)).toEqual(['vip', 'viewer']);
  // The bot does not count as company, because isChatterListEmpty derives the sections with
  // chatbots left off.
  expect(isChatterListEmpty(answerWith({ broadcasters: ['orla'], chatbots: ['bot'] }))).toBe(true);
});

it('chatterCount takes the service’s count rather than the listed logins, and 0 without one', () => {
  const counted = {
    user: { channel: { chatters: { count: 1200, viewers: [] } } },
  } as unknown as ChattersAnswer;
  // The second answer lists a viewer but has no count, hence 0 and not 1.
  expect([counted, answerWith({ viewers: ['bo'] })].map(chatterCount)).toEqual([1200, 0]);
});

it('displaySections pages only the viewers, and gives a collapsed section no rows', () => {
  const logins = Array.from({ length: 250 }, (_, index) => `user${index}`);
  const sections = deriveChatterSections(answerWith({ vips: logins, viewers: logins }));
  const rowsAt = (pages: number) =>
    displaySections(sections, { broadcaster: false }, pages).map(({ data }) => data.length);
  // The three numbers are broadcaster, VIPs and viewers. One page cuts 250 viewers to 100; three
  // pages allow 300, so all 250 show, while the VIPs are complete from the start.
  expect([1, 3].map(rowsAt)).toEqual([
    [0, 250, 100],
    [0, 250, 250],
  ]);
});

const SECTIONS = [
  { identifier: 'staff', expanded: true, data: ['a', 'b', 'c'] },
  { identifier: 'chatters', expanded: true, data: ['d', 'e'] },
];

it('cellLayoutAt places headers, rows and footers without measuring', () => {
  // The first section takes 80 for its header, 3 × 44 for its rows and 1 + 8 for its footer, so
  // the second begins at 221. Index 9 lies past the last cell and gets length 0 at the total of
  // 398.
  const geometry = buildRosterGeometry(SECTIONS, new Map(), 8);
  const cells = Array.from({ length: 10 }, (_, index) => cellLayoutAt(geometry, index));
  expect(cells.map(({ offset }) => offset)).toEqual([0, 80, 124, 168, 212, 221, 301, 345, 389, 398]);
  expect(cells.map(({ length }) => length)).toEqual([80, 44, 44, 44, 9, 80, 44, 44, 9, 0]);
});

it('measureCell ignores changes below half a point', () => {
  const { result } = renderHook(() => useChattersCellGeometry(SECTIONS, 8));
  // 44.4 is 0.4 from the stored 44 and is dropped; 44.5 is exactly 0.5 away, which already counts
  // as a change.
  const lengths = [44, 44.4, 44.5].map((height) => {
    act(() => result.current.measureCell(ROW_HEIGHT_KEY, height));
    return result.current.getItemLayout(null, 1).length;
  });
  expect(lengths).toEqual([44, 44, 44.5]);
});
