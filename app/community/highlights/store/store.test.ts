import { expect, it } from 'vitest';
import { createSharedDismissalLedger, type DismissalLedgerStore } from '#app/platform';
import {
  autoCollapse,
  autoExpand,
  type CommunityHighlightEventType,
  createHighlightStackStore,
  dismissHighlight,
  type HighlightAction,
  moveToHighlight,
  pruneExpired,
  pushHighlight,
  removeAll,
  removeHighlight,
  selectCarousel,
  toggleExpanded,
} from '.';

const push = (id: string, type: CommunityHighlightEventType = 'raid', stage?: string) =>
  pushHighlight({ type, payload: {}, stage }, id, 'view');

function createStack(ledger?: DismissalLedgerStore) {
  let count = 0;
  const store = createHighlightStackStore(() => `uuid-${++count}`, ledger);
  return (...actions: HighlightAction[]) => {
    for (const action of actions) store.getState().dispatch(action);
    const { state } = store.getState();
    return { state, ids: state.highlights.map(({ id }) => id).join(''), front: selectCarousel(state).front };
  };
}

const expiring = pushHighlight({ type: 'raid', payload: {} }, 'x', 'view', false, {
  startedAt: 0,
  expiresAt: 50,
});
const sticky = pushHighlight({ type: 'raid', payload: {} }, 's', 'view', true);

it.each<[string, HighlightAction[], string, string]>([
  ['an update keeps place and front', [push('a')], 'cba', 'c'],
  ['removing another item keeps the front', [moveToHighlight('b', false), removeHighlight('c')], 'ba', 'b'],
  ['removing the last position steps back', [moveToHighlight('a', false), removeHighlight('a')], 'cb', 'b'],
  ['a sticky item does not shift the front', [sticky, moveToHighlight('b', false)], 'scba', 'b'],
  ['an item outlives an earlier prune', [expiring, pruneExpired(49)], 'xcba', 'x'],
  ['an update keeps the lifetime', [expiring, push('x'), pruneExpired(50)], 'cba', 'c'],
  ['Trovik displaces gift banners', [push('g', 'community_gift'), push('t', 'trovik')], 'tcba', 't'],
  [
    'a refused Trovik does not',
    [push('t', 'trovik'), dismissHighlight('t'), push('g', 'community_gift'), push('t', 'trovik')],
    'gcba',
    'g',
  ],
])("the highlight stack's reducer: %s", (_, actions, ids, id) => {
  expect(createStack()(push('a'), push('b'), push('c'), ...actions)).toMatchObject({ ids, front: { id } });
});

it('shares a dismissal between stacks, for its stage only and beyond removeAll', () => {
  const ledger = createSharedDismissalLedger();
  const [one, other] = [createStack(ledger), createStack(ledger)];
  other(push('p', 'poll', 'open'));
  one(push('p', 'poll', 'open'), dismissHighlight('p'), removeAll());
  const { state } = other();
  expect(state).toMatchObject({ highlights: [], uuid: 'uuid-2' });
  expect(other(push('p', 'poll', 'open')).state).toBe(state);
  expect(createStack(ledger)(push('p', 'poll', 'open')).ids).toBe('');
  expect(one(push('p', 'poll', 'ended')).ids).toBe('p');
});

it('autoExpand only opens a pin that the viewer has not toggled', () => {
  const isOpened = (...actions: HighlightAction[]) =>
    createStack()(...actions, autoExpand('a')).front?.expanded;
  const toggle = toggleExpanded('a', true);
  expect(isOpened(push('a', 'pinned_chat'))).toBe(true);
  expect(isOpened(push('a', 'pinned_chat'), toggle, toggle)).toBe(false);
  expect(isOpened(push('a', 'poll'))).toBe(false);
});

it('autoCollapse only closes a pin that the viewer has not toggled', () => {
  const isOpen = (action: HighlightAction) =>
    createStack()(push('a', 'pinned_chat'), action, autoCollapse('a')).front?.expanded;
  expect([isOpen(autoExpand('a')), isOpen(toggleExpanded('a', true))]).toEqual([false, true]);
});
