import { act } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { createManualLifecycle, lifecycle, noop } from '#app/platform';
import { createTestGraphQLClient, renderHookWithProviders } from '#test/kit';
import { useCategoryVideoSection } from './use-category-video-section';

const PAGE_SIZE = 12;
const HOUR_MS = 3_600_000;

it('useCategoryVideoSection keeps the further pages when it reads an old row again', async () => {
  vi.useFakeTimers();
  const app = createManualLifecycle();
  lifecycle.install(app);
  const ids = Array.from({ length: 2 * PAGE_SIZE }, (_, index) => `v${index}`);
  const { client } = createTestGraphQLClient({
    BrowseCategoryVideos: ({ cursor }: { cursor?: string }) => {
      const from = cursor ? ids.indexOf(cursor) + 1 : 0;
      const edges = ids.slice(from, from + PAGE_SIZE).map((id) => ({
        cursor: id,
        node: {
          __typename: 'Video',
          id,
          previewThumbnailURL: null,
          videoTitle: null,
          lengthSeconds: null,
          videoViewCount: null,
          publishedAt: null,
          game: null,
          owner: null,
          self: null,
        },
      }));
      const videos = { __typename: 'VideoConnection', edges, pageInfo: { hasNextPage: !cursor } };
      return { game: { __typename: 'Game', id: '7', videos } };
    },
  });
  const { result } = renderHookWithProviders(
    () => useCategoryVideoSection({ categorySlug: 'chess' }, 'ARCHIVE', noop),
    { graphql: client },
  );
  const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));
  const shown = () => result.current.videos.map(({ id }) => id);
  await pass(100);
  act(() => result.current.loadMore());
  await pass(100);
  expect(shown()).toEqual(ids);

  ids.unshift('new');
  act(() => app.moveTo('background'));
  await pass(2 * HOUR_MS);
  act(() => app.moveTo('active'));
  await pass(100);
  expect(shown()).toEqual(ids);
});
