/*
 * Tests how `useAutosave` combines quick choices and how it recovers from a failed save. Both
 * tests watch `unsaved`, which must hold the chosen values while work is under way and be empty
 * afterwards. The save and refetch functions are fakes, so the tests control their outcome.
 */
import { act, renderHook, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { noop } from '#app/platform';
import { useAutosave } from './use-autosave';

it('useAutosave drops a double tap, and sends later choices together after the first', async () => {
  const save = vi.fn(async (_changes: object) => true);
  const { result } = renderHook(() => useAutosave<{ level: number; isOn: boolean }>(save, vi.fn()));
  act(() => {
    // The first choice goes out at once and its repeat is dropped. The other three wait and merge,
    // with level 3 replacing level 2, so five calls end in two saves.
    for (const changes of [{ level: 1 }, { level: 1 }, { level: 2 }, { isOn: true }, { level: 3 }]) {
      void result.current.change(changes);
    }
  });
  expect(result.current.unsaved).toEqual({ level: 3, isOn: true });
  await waitFor(() => expect(result.current.unsaved).toEqual({}));
  // `flat` unwraps the argument lists, leaving one object of changes for each save.
  expect(save.mock.calls.flat()).toEqual([{ level: 1 }, { level: 3, isOn: true }]);
});

it('useAutosave refetches after a failure, and only then shows the saved value', async () => {
  let respond = noop;
  // Hands the resolver to `respond`, so the refetch stays open until the test ends it.
  const refetch = vi.fn(() => new Promise<void>((resolve) => (respond = resolve)));
  const { result } = renderHook(() => useAutosave<{ level: number }>(() => Promise.reject(Error()), refetch));
  act(() => void result.current.change({ level: 1 }));
  await waitFor(() => expect(refetch).toHaveBeenCalledOnce());
  // The refetch is still open, so the choice must remain visible although its save has failed.
  expect(result.current.unsaved).toEqual({ level: 1 });
  respond();
  await waitFor(() => expect(result.current.unsaved).toEqual({}));
});
