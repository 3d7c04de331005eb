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

it.each([
  ['BrowseCategoryStreams', 'streams', () => useCategoryStreams(CHESS, noop)],
  ['BrowseCategoryClips', 'clips', () => useCategoryClips(CHESS, 'ALL_TIME', noop)],
  ['BrowseCategoryVideos', 'videos', () => useCategoryVideoSection(CHESS, 'ARCHIVE', noop)],
  ['VideosListVideos', 'listVideos', () => useVideosListVideos(CHESS, 'ARCHIVE', noop)],
])('%s: an entry that fails costs nothing else', async (operation, field, useList) => {
  const connection = { edges: [{ cursor: 'a', node: null }], pageInfo: { hasNextPage: false } };
  const { client } = createTestGraphQLClient({
    [operation]: {
      data: { game: { __typename: 'Game', id: '7', contentSignals: null, [field]: connection } },
      errors: [{ message: 'timeout', path: ['game', field, 'edges', 0, 'node'] }],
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
  expect((await screen.findByText(/ed$/)).textContent).toBe('loaded');
});
