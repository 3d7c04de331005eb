import { renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import { createTestPlatform, TestProviders } from '#test/kit';
import { resolveVerticalFeedAvailability, useFeedAvailability } from '../tracking';
import { useViewerKey } from './use-viewer-key';

it('creates a new store for another viewer, but not when the same viewer’s id arrives late', () => {
  const { result, rerender } = renderHook(useViewerKey, {
    initialProps: { isLoggedIn: false, userId: undefined as string | undefined },
  });
  const keyOf = (isLoggedIn: boolean, userId?: string) => {
    rerender({ isLoggedIn, userId });
    return result.current;
  };
  const nobody = result.current;
  const unnamed = keyOf(true);
  expect(unnamed).not.toBe(nobody);
  expect(keyOf(true, '1')).toBe(unnamed);
  const other = keyOf(true, '2');
  expect([nobody, unnamed]).not.toContain(other);
  expect(keyOf(false)).toBe(nobody);
});

it('useFeedAvailability reports only changes', () => {
  const { platform, events } = createTestPlatform();
  const { rerender } = renderHook(
    ({ name, ...state }: { name: string | null; hasError: boolean; edgeCount: number }) =>
      useFeedAvailability(name as never, resolveVerticalFeedAvailability({ loading: false, ...state })),
    {
      initialProps: { name: 'feed_live' as string | null, hasError: false, edgeCount: 0 },
      wrapper: ({ children }) => <TestProviders platform={platform}>{children}</TestProviders>,
    },
  );
  rerender({ name: 'feed_live', hasError: false, edgeCount: 3 });
  rerender({ name: 'feed_live', hasError: false, edgeCount: 9 });
  rerender({ name: 'feed_live', hasError: true, edgeCount: 9 });
  rerender({ name: 'feed_clips', hasError: false, edgeCount: 1 });
  rerender({ name: 'feed_live', hasError: true, edgeCount: 9 });
  rerender({ name: null, hasError: false, edgeCount: 9 });
  expect(
    events.map(({ properties }) => [properties?.name, properties?.isAvailable ?? properties?.is_available]),
  ).toEqual([
    ['feed_live', true],
    ['feed_live', false],
    ['feed_clips', true],
  ]);
});
