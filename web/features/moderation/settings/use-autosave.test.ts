/*
 * Checks how useAutosave queues changes that are made while a save is still running.
 */
import { act, renderHook, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { useAutosave } from './use-autosave';

it('useAutosave drops a double tap, and sends later choices together after the first', async () => {
  const save = vi.fn(async (_changes: object) => true);
  const { result } = renderHook(() => useAutosave<{ level: number; isOn: boolean }>(save));
  act(() => {
    // The first change is sent at once and its repeat is dropped. The last three wait and merge by
    // field, so level 3 replaces level 2 and one second call carries both fields.
    for (const changes of [{ level: 1 }, { level: 1 }, { level: 2 }, { isOn: true }, { level: 3 }]) {
      void result.current.change(changes);
    }
  });
  expect(result.current.unsaved).toEqual({ level: 3, isOn: true });
  await waitFor(() => expect(result.current.unsaved).toEqual({}));
  expect(save.mock.calls.flat()).toEqual([{ level: 1 }, { level: 3, isOn: true }]);
});
