import { useQuery } from '@apollo/client/react';
import type { ResultOf } from '@graphql-typed-document-node/core';
import { graphql } from '#app/graphql';
import { keepForNextViewer, noop, useLastKnown } from '#app/platform';
import { type CategoryKey, categoryGameVariables } from '#app/screens/shared/media-cards';

export const BROWSE_CATEGORY_DETAIL_QUERY = graphql(`
  query BrowseCategoryDetail($id: ID, $name: String, $slug: String) {
    game(id: $id, name: $name, slug: $slug) {
      id
      name
      boxArtURL
      displayName
      slug
      viewersCount
      followersCount
      tags(limit: 10, tagType: CONTENT) {
        id
        isLanguageTag
        localizedName
        tagName
      }
    }
  }
`);

export type CategoryGame = NonNullable<ResultOf<typeof BROWSE_CATEGORY_DETAIL_QUERY>['game']>;

export type CategoryDetailState =
  | { status: 'loading' }
  | { status: 'ready'; game: CategoryGame }
  /** `isUnknown`: the request succeeded, and the service has no such category. */
  | { status: 'error'; isUnknown: boolean; retry(): void };

export function useCategoryDetail(categoryKey: CategoryKey): CategoryDetailState {
  const variables = categoryGameVariables(categoryKey);
  const { data, loading, error, refetch } = useQuery(BROWSE_CATEGORY_DETAIL_QUERY, {
    variables,
    // A field that failed, such as the tags, must not take the whole header with it.
    errorPolicy: 'all',
  });
  const game = useLastKnown(JSON.stringify(variables), data?.game ?? undefined, keepForNextViewer);
  if (game) return { status: 'ready', game };
  if (loading && !error) return { status: 'loading' };
  return { status: 'error', isUnknown: !error, retry: () => void refetch().catch(noop) };
}
