import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { PageProviders, setUpPage } from '../../platform/testing';
import { useBlockUser } from './use-block-user';

const { service, idOf } = setUpPage();

it('useBlockUser succeeds with the second try after the first response was lost', async () => {
  const onBlocked = vi.fn();
  const { result } = renderHook(() => useBlockUser(idOf('ben'), onBlocked), { wrapper: PageProviders });
  service().control('next-answer', { operation: 'BlockUser', after: true });
  await act(() => result.current.block());
  expect([result.current.hasFailed, onBlocked.mock.calls.length]).toEqual([true, 0]);
  await act(() => result.current.block());
  expect([result.current.hasFailed, onBlocked.mock.calls.length]).toEqual([false, 1]);
});
