/*
 * Takes a query's value away and gives it back while the channel and the viewer change, to see
 * what the hook still shows. The first test runs it side by side without and with a function that
 * strips the viewer's own fields.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import { setViewerIdentity } from '../viewer';
import { useLastKnown } from './last-known';

interface Loaded {
  title: string;
  isFollowed: boolean | null;
}

const withoutViewer = (loaded: Loaded): Loaded => ({ ...loaded, isFollowed: null });

it('useLastKnown keeps what a query has lost, but never shows it to the next viewer', () => {
  const followed = { title: 'Night race', isFollowed: true };
  const { result, rerender } = renderHook(
    ({ key, value }: { key: string; value?: Loaded }) => [
      useLastKnown(key, value),
      useLastKnown(key, value, withoutViewer),
    ],
    { initialProps: { key: 'orla', value: followed as Loaded | undefined } },
  );
  // Named only after the response.
  act(() => setViewerIdentity({ userId: 'me' }));
  rerender({ key: 'orla', value: undefined });
  // Naming the viewer doesn't start a new visit, so the held value still counts as theirs and
  // comes back whole, even without the stripping function.
  expect(result.current).toEqual([followed, followed]);
  rerender({ key: 'pax', value: undefined });
  expect(result.current).toEqual([undefined, undefined]);

  rerender({ key: 'orla', value: followed });
  act(() => setViewerIdentity({}));
  // Until the client is reset, the query has the former viewer's data. It changes when a follow is taken back.
  rerender({ key: 'orla', value: { ...followed } });
  // The copy came without a gap, so it kept the visit of the viewer who left. Now only its
  // stripped form may show.
  rerender({ key: 'orla', value: undefined });
  expect(result.current).toEqual([undefined, { title: 'Night race', isFollowed: null }]);
});

it('useLastKnown takes the next viewer’s data for theirs', () => {
  const { result, rerender } = renderHook(({ value }: { value?: Loaded }) => useLastKnown('orla', value), {
    initialProps: { value: { title: 'me', isFollowed: true } as Loaded | undefined },
  });
  setViewerIdentity({ userId: 'me' });
  act(() => setViewerIdentity({ userId: 'ben' }));
  // This gap matters: it marks the held value as gone, so the next one is taken under the current
  // visit. Without it, ben's data would pass for the former viewer's and be withheld.
  rerender({ value: undefined });
  rerender({ value: { title: 'ben', isFollowed: null } });
  rerender({ value: undefined });
  expect(result.current?.title).toBe('ben');
});
