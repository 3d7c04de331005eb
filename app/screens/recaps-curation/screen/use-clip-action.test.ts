import { act, screen } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { noop } from '#app/platform';
import { renderHookWithProviders } from '#test/kit';
import type { RecapMutationResult } from '../data';
import { useCurationAcknowledgement } from './use-acknowledgement';
import { useClipAction } from './use-clip-action';

beforeEach(() => vi.useFakeTimers());

const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));
const successAfter = (ms: number) => new Promise<null>((resolve) => setTimeout(resolve, ms, null));

function setUp() {
  const refetch = vi.fn(async () => {});
  const { result } = renderHookWithProviders(() => {
    const hold = useCurationAcknowledgement([], [], new Map());
    return { ...hold, acknowledge: useClipAction(refetch, hold, noop) };
  });
  const press = (request: RecapMutationResult) =>
    act(() => void result.current.acknowledge('add', 'a', request));
  return { result, press, refetch };
}

it.each([
  [300, 1100],
  [1200, 1200],
])(
  'useClipAction: a response after %i ms ends the acknowledgement at %i ms, also after a double tap',
  async (responseMs, endMs) => {
    const { result, press } = setUp();
    press(successAfter(responseMs));
    press(undefined);
    await pass(endMs - 1);
    expect(result.current.acknowledgement).toBe('add');
    await pass(1);
    expect(result.current).toMatchObject({ acknowledgement: null, recapStackPulseID: 1 });
  },
);

it.each([
  ['was never sent', undefined, 0, 0],
  ['is refused', Promise.resolve({ operation: 'add', error: 'INVALID_CLIP' } as const), 1, 0],
  ['finds the recap full', Promise.resolve({ operation: 'add', error: 'MAX_CLIPS_REACHED' } as const), 1, 1],
  ['is declined', Promise.resolve({ operation: 'add', error: null } as const), 0, 0],
])('useClipAction acknowledges nothing when the request %s', async (_case, request, messages, rereads) => {
  const { result, press, refetch } = setUp();
  press(request);
  await pass(0);
  expect(screen.queryAllByText(/./)).toHaveLength(messages);
  expect(refetch).toHaveBeenCalledTimes(rereads);
  expect(result.current).toMatchObject({ acknowledgement: null, recapStackPulseID: 0 });
});
