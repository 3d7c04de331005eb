import { expect, it } from 'vitest';
import { renderHookWithProviders } from '#test/kit';
import { useHintTurn } from './hint-turn';
import { useTopLayer } from './top-layer';

it('useHintTurn: hints wait for open layers and for each other, and keep their turn under a later layer', () => {
  const state = { isLayerOpen: true, areDue: false, isFirstDismissed: false };
  const { result, rerender } = renderHookWithProviders(() => {
    useTopLayer(state.isLayerOpen, undefined);
    return [useHintTurn(state.areDue && !state.isFirstDismissed), useHintTurn(state.areDue)];
  });
  function turnsAfter(change: Partial<typeof state>) {
    Object.assign(state, change);
    rerender();
    return result.current;
  }
  expect(turnsAfter({ areDue: true })).toEqual([false, false]);
  expect(turnsAfter({ isLayerOpen: false })).toEqual([true, false]);
  expect(turnsAfter({ isLayerOpen: true })).toEqual([true, false]);
  expect(turnsAfter({ isFirstDismissed: true })).toEqual([false, false]);
  expect(turnsAfter({ isLayerOpen: false })).toEqual([false, true]);
});
