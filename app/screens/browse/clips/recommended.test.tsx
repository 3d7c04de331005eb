import { act, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { createTestGraphQLClient, renderHookWithProviders } from '#test/kit';
import { resolveCategoryRecommendationsContext } from './recommended-page';
import { useCategoryRecommendedClips } from './use-recommended-clips';

const clip = (id: string) => ({ node: { __typename: 'FeedClip', content: { __typename: 'Clip', id } } });

it('useCategoryRecommendedClips keeps only clips, and ends at a page that doesn’t say there is more', async () => {
  const { client, asked } = createTestGraphQLClient({
    BrowseCategoryRecommendedClips: ({ input }: { input: { fallbackCursor?: string } }) => ({
      feedItems: input.fallbackCursor
        ? { edges: [clip('b'), clip('c')] }
        : {
            edges: [clip('a'), { node: { __typename: 'FeedStream' } }, clip('b')],
            fallbackCursor: 'next',
            isEndOfContent: false,
          },
    }),
  });
  const { result } = renderHookWithProviders(() => useCategoryRecommendedClips('3'), { graphql: client });
  await waitFor(() => expect(result.current.clips).toHaveLength(2));
  await act(async () => void (await result.current.fetchNextPage?.()));
  expect(result.current.clips.map(({ id }) => id)).toEqual(['a', 'b', 'c']);
  expect(result.current.fetchNextPage).toBeUndefined();

  const request = asked.find(({ operationName }) => operationName === 'BrowseCategoryRecommendedClips');
  expect(request?.variables.input).toMatchObject({
    feedLocation: 'CLIPS_CATEGORY',
    feedLocationAttributes: { categoryIDAllowlist: ['3'] },
  });
  expect(request?.variables).not.toHaveProperty('input.context.pageviewLocation');
});

it('resolveCategoryRecommendationsContext assumes android', () => {
  expect(resolveCategoryRecommendationsContext({})).toEqual({ platform: 'android' });
});
