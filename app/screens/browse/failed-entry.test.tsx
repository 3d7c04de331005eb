/*
 * Checks that the category lists treat a partly failed response as loaded. Each case answers one
 * operation with a connection whose single node is null, plus a GraphQL error that points at the
 * failed field, and renders the list's hook inside the filters provider.
 */
import { screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { noop } from '#app/platform';
import { createTestGraphQLClient } from '#test/kit';
import { renderScreen } from '../../../test/kit/navigation';
import { useCategoryClips } from './clips/use-category-clips';
import { BrowseFiltersProvider } from './filters';
import { useCategoryStreams } from './live';
import { useCategoryVideoSection } from './videos/use-category-video-section';
import { useVideosListVideos } from './videos-list/use-videos-list-videos';

const CHESS = { categorySlug: 'chess' };
const GAME = { __typename: 'Game', id: '7', viewersCount: null, contentSignals: null };

const useStreams = () => useCategoryStreams(CHESS, noop);

// Each row gives the operation, the field under `game` that holds the connection, the path of the
// error, and the hook. The `contentSignals` row fails a field beside the list rather than an entry
// in it.
it.each([
  ['BrowseCategoryStreams', 'streams', 'streams.edges.0.node', useStreams],
  ['BrowseCategoryStreams', 'streams', 'contentSignals', useStreams],
  ['BrowseCategoryClips', 'clips', 'clips.edges.0.node', () => useCategoryClips(CHESS, 'ALL_TIME', noop)],
  [
    'BrowseCategoryVideos',
    'videos',
    'videos.edges.0.node',
    () => useCategoryVideoSection(CHESS, 'ARCHIVE', noop),
  ],
  [
    'VideosListVideos',
    'listVideos',
    'listVideos.edges.0.node',
    () => useVideosListVideos(CHESS, 'ARCHIVE', noop),
  ],
])('%s still lists its %s when %s fails', async (operation, field, failed, useList) => {
  const connection = { edges: [{ cursor: 'a', node: null }], pageInfo: { hasNextPage: false } };
  // Error paths use numbers for list positions, so 'streams.edges.0.node' becomes ['game',
  // 'streams', 'edges', 0, 'node'].
  const { client } = createTestGraphQLClient({
    [operation]: {
      data: { game: { ...GAME, [field]: connection } },
      errors: [
        { message: 'timeout', path: ['game', ...failed.split('.').map((key) => (key === '0' ? 0 : key))] },
      ],
    },
  });
  function List() {
    const { initialLoading, failure } = useList();
    return initialLoading ? null : <p>{failure ? 'failed' : 'loaded'}</p>;
  }
  const Screen = () => (
    <BrowseFiltersProvider categoryKey={CHESS}>
      <List />
    </BrowseFiltersProvider>
  );
  renderScreen(Screen, { name: 'BrowseCategory', params: CHESS }, { graphql: client });
  // The pattern matches both 'failed' and 'loaded', so a reported failure shows up as a wrong text
  // and not as a timeout.
  expect((await screen.findByText(/ed$/)).textContent).toBe('loaded');
});
