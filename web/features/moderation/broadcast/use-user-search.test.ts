/*
 * Checks with a mocked service that a slow answer to a query the user has already replaced never
 * reaches `onComplete`.
 */
import { renderHook, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { PageProviders, setUpPage } from '../../../platform/testing';
import { useUserSearch } from './use-user-search';

const { service } = setUpPage();

it('useUserSearch ignores the late response to an earlier query', async () => {
  const fetch = vi.spyOn(globalThis, 'fetch');
  const delayNext = (delay: number) =>
    service().control('next-answer', { operation: 'PortalUserSearch', delay });
  const completed: unknown[] = [];
  // Holds back the answer to "orla" for 200 ms, so that "tamsin" is asked and answered first.
  delayNext(200);
  const { rerender } = renderHook(
    (query) => useUserSearch(query, ([first]) => void completed.push(first?.login)),
    { initialProps: 'orla', wrapper: PageProviders },
  );
  await waitFor(() => expect(fetch).toHaveBeenCalledOnce());
  rerender('tamsin');
  await waitFor(() => expect(completed).toEqual(['tamsin']));
  // Its response arrives after the one to the first query.
  delayNext(400);
  rerender('mabel');
  await waitFor(() => expect(completed).toContain('mabel'));
  // By now the delayed answer to "orla" has had time to arrive, so a hook that let it through
  // would show a third login here.
  expect(completed).toEqual(['tamsin', 'mabel']);
});
