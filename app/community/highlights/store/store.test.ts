/*
 * Runs sequences of steps against real stacks and checks the order, the front card and the
 * dismissals that result. A step is a function that takes a stack, so a table row can list steps
 * as plain data. The runner from `createStack` applies them in order and sums up the state as a
 * string of ids and the front of the carousel. The two tests after the table cover what it can't
 * express: several stacks on one ledger, and the expanded flag of pins.
 */
import { expect, it } from 'vitest';
import { createSharedDismissalLedger, type DismissalLedgerStore } from '#app/platform';
import {
  type CommunityHighlightEventType,
  createHighlightStackStore,
  type HighlightInput,
  selectCarousel,
} from '.';

type Stack = ReturnType<typeof createHighlightStackStore>;
type Step = (stack: Stack) => void;

/**
 * `fields` is spread last, so it can add a lifetime, stickiness or `continues`.
 */
const push =
  (
    id: string,
    type: CommunityHighlightEventType = 'shoutout',
    stage?: string,
    fields?: Partial<HighlightInput>,
  ): Step =>
  (stack) =>
    stack.pushHighlight({ id, viewUUID: 'view', event: { type, payload: {}, stage }, ...fields });

function createStack(ledger?: DismissalLedgerStore) {
  // Counts per stack: creation takes uuid-1, and each time the list is emptied takes the next.
  let count = 0;
  const stack = createHighlightStackStore(() => `uuid-${++count}`, ledger);
  // Keeps its stack between calls, so a later call continues from the earlier one, and a call
  // without steps only reads the state.
  return (...steps: Step[]) => {
    for (const step of steps) step(stack);
    const state = stack.getState();
    // Joined without a separator, so ids must be single characters to stay readable. The front is
    // given apart, since it need not be the first id.
    return { state, ids: state.highlights.map(({ id }) => id).join(''), front: selectCarousel(state).front };
  };
}

/**
 * The id is fixed, so a second poll step updates the first one to a new stage.
 */
const poll = (stage: string) => push('q', 'poll', stage);
/**
 * Spelled out because `push` sends an empty payload, and the status is what decides the place
 * here.
 */
const canceled: Step = (stack) => {
  const event = { type: 'prediction', payload: { status: 'CANCELED' }, stage: 'active' } as const;
  stack.pushHighlight({ id: 'p', viewUUID: 'view', event });
};
const expiring = push('x', 'shoutout', undefined, { startedAt: 0, expiresAt: 50 });
const sticky = push('s', 'shoutout', undefined, { sticky: true });
const raid = push('r', 'raid');
const drops = push('d', 'mw-drop-available');
const remove =
  (id: string): Step =>
  (stack) =>
    stack.removeHighlight(id);
const moveTo =
  (id: string): Step =>
  (stack) =>
    stack.moveToHighlight(id, false);
const decline =
  (id: string): Step =>
  (stack) =>
    stack.setDeclined(id, true);
/**
 * Reads the flag when the step runs, so the same step opens and then closes. It goes through
 * `setExpanded`, which also marks a pin as toggled by the viewer.
 */
const toggle =
  (id: string): Step =>
  (stack) =>
    stack.setExpanded(id, !stack.getState().highlights.find((item) => item.id === id)?.expanded);
const prune =
  (now: number): Step =>
  (stack) =>
    stack.pruneExpired(now);
const dismiss =
  (id: string): Step =>
  (stack) =>
    stack.dismissHighlight(id);

// Columns: name, steps after a, b and c are pushed, ids from the front, and the front card. A name
// with … continues the row above. In the sticky row, the list is s, c, b, a and b has index 2, but
// only c is visible before it, so the carousel shows b. After a swipe, a newcomer keeps the
// current card only if it lands behind it: with r, q, c, b, a and q current, d lands third and q
// stays, whereas with b current in r, c, b, a, d lands before b and the front returns to r.
it.each<[string, Step[], string, string]>([
  ['an update keeps place and front', [push('a')], 'cba', 'c'],
  ['removing another item keeps the front', [moveTo('b'), remove('c')], 'ba', 'b'],
  ['removing the last position steps back', [moveTo('a'), remove('a')], 'cb', 'b'],
  ['a sticky item does not shift the front', [sticky, moveTo('b')], 'scba', 'b'],
  ['an expanded card stays in front of news', [moveTo('b'), toggle('b'), push('d')], 'dcba', 'b'],
  ['… until it collapses', [moveTo('b'), toggle('b'), push('d'), toggle('b')], 'dcba', 'd'],
  ['… or another card expands', [toggle('b'), toggle('a'), toggle('a')], 'cba', 'c'],
  ['… or something begins that runs out', [drops, toggle('d'), push('t', 'trovik')], 'tdcba', 't'],
  ['an expanded poll stays in front, too', [poll('open'), toggle('q'), push('t', 'trovik')], 'qtcba', 'q'],
  ['… but not before a raid', [poll('open'), toggle('q'), raid], 'rqcba', 'r'],
  ['a raid stays in front', [raid, poll('open'), push('d')], 'rqdcba', 'r'],
  ['… until it is over', [raid, poll('open'), remove('r')], 'qcba', 'q'],
  ['… or declined', [raid, poll('open'), decline('r')], 'qrcba', 'q'],
  ['… and returns for news after a swipe', [raid, moveTo('b'), push('d')], 'rdcba', 'r'],
  ['a poll stays in front', [poll('open'), push('d')], 'qdcba', 'q'],
  ['… also of a prediction', [poll('open'), push('d', 'prediction')], 'qdcba', 'q'],
  ['… until it has ended', [poll('open'), push('d', 'prediction'), poll('ended')], 'dqcba', 'd'],
  [
    'a prediction makes way once it is cancelled',
    [push('p', 'prediction'), canceled, poll('open')],
    'qpcba',
    'q',
  ],
  [
    'a swipe lasts through what comes further behind',
    [raid, poll('open'), moveTo('q'), push('d')],
    'rqdcba',
    'q',
  ],
  [
    'a card replaces the one that it continues, and stays open',
    [moveTo('b'), toggle('b'), push('d', 'zelvane', undefined, { continues: 'b' })],
    'dca',
    'd',
  ],
  ['an item outlives an earlier prune', [expiring, prune(49)], 'xcba', 'x'],
  ['an update keeps the lifetime', [expiring, push('x'), prune(50)], 'cba', 'c'],
  ['Trovik displaces gift banners', [push('g', 'community_gift'), push('t', 'trovik')], 'tcba', 't'],
  [
    'a refused Trovik does not',
    [push('t', 'trovik'), dismiss('t'), push('g', 'community_gift'), push('t', 'trovik')],
    'gcba',
    'g',
  ],
])('createHighlightStackStore: %s', (_, actions, ids, id) => {
  expect(createStack()(push('a'), push('b'), push('c'), ...actions)).toMatchObject({ ids, front: { id } });
});

it('shares a dismissal between stacks, for its stage only and beyond removeAll', () => {
  const ledger = createSharedDismissalLedger();
  const [one, other] = [createStack(ledger), createStack(ledger)];
  other(push('p', 'poll', 'open'));
  // The dismissal has already emptied this stack, so `removeAll` shows that clearing doesn't lift
  // the refusal.
  one(push('p', 'poll', 'open'), dismiss('p'), (stack) => stack.removeAll());
  const { state } = other();
  // The other stack lost its only item through the shared ledger, hence its second uuid.
  expect(state).toMatchObject({ highlights: [], uuid: 'uuid-2' });
  // Identity, not equality: a refused push must not set the state at all.
  expect(other(push('p', 'poll', 'open')).state).toBe(state);
  // A stack created after the dismissal refuses the poll as well.
  expect(createStack(ledger)(push('p', 'poll', 'open')).ids).toBe('');
  expect(one(push('p', 'poll', 'ended')).ids).toBe('p');
});

it('autoExpand and autoCollapse leave a pin alone that the viewer has toggled, and any other kind', () => {
  const isExpanded = (...steps: Step[]) => createStack()(...steps).front?.expanded;
  const pin = push('a', 'pinned_chat');
  const expand: Step = (stack) => stack.autoExpand('a');
  const collapse: Step = (stack) => stack.autoCollapse('a');
  expect(isExpanded(pin, expand)).toBe(true);
  expect(isExpanded(pin, expand, collapse)).toBe(false);
  // Two toggles leave the pin collapsed as at first, yet it now counts as toggled, so the
  // automatic expansion is ignored.
  expect(isExpanded(pin, toggle('a'), toggle('a'), expand)).toBe(false);
  expect(isExpanded(pin, toggle('a'), collapse)).toBe(true);
  expect(isExpanded(push('a', 'poll'), expand)).toBe(false);
});
