import { act, renderHook } from '@testing-library/react';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { hostNavigation } from '#app/host';
import { useRecapsShelfComposerAvailable } from '../data/use-editor-availability';
import { useExpectsItems } from './use-expects-items';
import { useRecapsPostStreamPromo } from './use-promo';

afterEach(() => void vi.restoreAllMocks());

describe('useRecapsShelfComposerAvailable', () => {
  function ask(response: () => Promise<boolean>) {
    vi.useFakeTimers();
    vi.spyOn(hostNavigation, 'fetchRecapsComposerAvailability').mockImplementation(response);
    const { result, rerender } = renderHook(useRecapsShelfComposerAvailable, { initialProps: true });
    async function stateAfter(ms: number) {
      await act(() => vi.advanceTimersByTimeAsync(ms));
      return result.current;
    }
    return { stateAfter, rerender };
  }
  const respond = (value: boolean, ms: number) => () =>
    new Promise<boolean>((resolve) => setTimeout(resolve, ms, value));

  it.each([
    ['a yes', respond(true, 100), ['available', 'available', 'available']],
    ['a no', respond(false, 100), ['unavailable', 'unavailable', 'unavailable']],
    ['a late yes', respond(true, 2500), ['pending', 'unavailable', 'available']],
    ['a failure', () => Promise.reject(new Error('no host')), ['pending', 'unavailable', 'unavailable']],
  ])('before, at and after the deadline, with %s', async (_name, response, states) => {
    const { stateAfter } = ask(response);
    expect([await stateAfter(1999), await stateAfter(1), await stateAfter(500)]).toEqual(states);
  });

  it('ignores the response for a recap that is gone', async () => {
    const { stateAfter, rerender } = ask(respond(true, 1000));
    rerender(false);
    expect(await stateAfter(500)).toBe('not-asked');
    rerender(true);
    expect([await stateAfter(600), await stateAfter(400)]).toEqual(['pending', 'available']);
  });
});

it('useRecapsPostStreamPromo offers a recap once, and stops after three plain dismissals in a row', async () => {
  /** Mounts the hook again, closes the promo with a double tap, and returns whether it was shown. */
  async function visit(recapId: string, engaged = false, canShow = true) {
    const { result, unmount } = await act(async () =>
      renderHook(() => useRecapsPostStreamPromo({ recapId, canShow })),
    );
    const { visible } = result.current;
    act(() => result.current.dismiss(engaged));
    act(() => result.current.dismiss(engaged));
    expect(result.current.visible).toBe(false);
    unmount();
    return visible;
  }
  expect([await visit('a', false, false), await visit('a'), await visit('a')]).toEqual([false, true, false]);
  expect([await visit('b'), await visit('c', true)]).toEqual([true, true]);
  for (const id of ['d', 'e', 'f']) expect(await visit(id)).toBe(true);
  expect(await visit('g')).toBe(false);
});

it('useExpectsItems goes by the last response, and not by a request that fails', async () => {
  async function visit(hasItems: boolean | undefined) {
    const { result, rerender, unmount } = await act(async () =>
      renderHook(useExpectsItems, { initialProps: undefined as boolean | undefined }),
    );
    const isExpecting = result.current;
    act(() => rerender(hasItems));
    unmount();
    return isExpecting;
  }
  expect([await visit(false), await visit(undefined), await visit(true), await visit(true)]).toEqual([
    true,
    false,
    false,
    true,
  ]);
});
