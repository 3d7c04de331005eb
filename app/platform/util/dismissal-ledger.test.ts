// @vitest-environment node
import { expect, it } from 'vitest';
import { createStore } from 'zustand/vanilla';
import {
  bindSharedDismissalLedger,
  createSharedDismissalLedger,
  type DismissalLedger,
  EMPTY_LEDGER,
  isRefused,
  refusedKeys,
  withoutRefusal,
  withRefusal,
} from './dismissal-ledger';

it('withRefusal refuses a key at one stage and not at the next', () => {
  const ledger = withRefusal(withRefusal(EMPTY_LEDGER, 'prediction', 'active'), 'card');
  expect(isRefused(ledger, 'prediction', 'active')).toBe(true);
  expect(isRefused(ledger, 'prediction', 'result')).toBe(false);
  expect(isRefused(ledger, 'card')).toBe(true);
  expect(refusedKeys(withRefusal(ledger, 'prediction', 'result'))).toEqual(['prediction', 'card']);
  expect(refusedKeys(withoutRefusal(ledger, 'prediction'))).toEqual(['card']);
  expect(isRefused(ledger, 'prediction', 'active')).toBe(true);
  expect(refusedKeys(EMPTY_LEDGER)).toEqual([]);
});

type Action = { type: 'dismiss'; key: string } | { type: 'sync'; ledger: DismissalLedger };

const createSurface = () =>
  createStore<{ state: { dismissed: DismissalLedger }; dispatch(action: Action): void }>((set) => ({
    state: { dismissed: EMPTY_LEDGER },
    dispatch: (action) =>
      set(({ state }) => ({
        state: {
          dismissed: action.type === 'sync' ? action.ledger : withRefusal(state.dismissed, action.key),
        },
      })),
  }));

it('bindSharedDismissalLedger carries a refusal from one surface to all, and to those that come later', () => {
  const shared = createSharedDismissalLedger();
  const surfaces = [createSurface(), createSurface(), createSurface()] as const;
  const bind = (surface: (typeof surfaces)[number]) =>
    bindSharedDismissalLedger(surface, shared, (ledger) => ({ type: 'sync', ledger }) as Action);
  bind(surfaces[0]);
  bind(surfaces[1]);
  surfaces[0].getState().dispatch({ type: 'dismiss', key: 'poll' });
  bind(surfaces[2]);
  surfaces[2].getState().dispatch({ type: 'dismiss', key: 'raid' });
  for (const surface of surfaces) {
    expect(refusedKeys(surface.getState().state.dismissed)).toEqual(['poll', 'raid']);
  }
});
