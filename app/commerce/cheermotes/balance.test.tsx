import { act } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { createTestGraphQLClient, renderHookWithProviders } from '#test/kit';
import { useRefetchZibsBalance } from '.';

it('useRefetchZibsBalance repeats a failed request, although the store that made it has closed', async () => {
  vi.useFakeTimers();
  const { client, asked } = createTestGraphQLClient({ ChatCheermotes: { errors: [{ message: 'down' }] } });
  const { result, unmount } = renderHookWithProviders(() => useRefetchZibsBalance('orla'), {
    graphql: client,
  });
  result.current();
  await act(() => vi.advanceTimersByTimeAsync(100));
  expect(asked).toHaveLength(1);
  unmount();
  await act(() => vi.advanceTimersByTimeAsync(4000));
  expect(asked).toHaveLength(2);
});
