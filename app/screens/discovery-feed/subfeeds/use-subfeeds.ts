import { useQuery } from '@apollo/client/react';
import { useMemo, useState } from 'react';
import { ALLOWS_FAILED_ENTRIES, graphql } from '#app/graphql';
import { getUniqueID, useViewerIsStaff } from '#app/platform';
import { useSeedQuery } from '../cold-start';
import type { FeedRecommendationsContext } from '../model';
import { useFeedFact } from '../store';
import type { SubfeedChip } from './chips';

const MWEB_SUBFEEDS_QUERY = graphql(`
  query MwebSubfeedsQuery($input: SubfeedsInput!) {
    subfeeds(input: $input) {
      edges {
        node {
          id
          name
          feedLocation
          locationAttributes {
            categoryIDAllowlist
            collectionIDAllowlist
          }
        }
      }
    }
  }
`);

/** The chips of one feed. `seed` is the host's preloaded response. */
export function useSubfeeds(
  feedLocation: 'LIVE' | 'CLIPS',
  enabled: boolean,
  context: FeedRecommendationsContext,
  seed?: unknown,
): { chips: readonly SubfeedChip[]; loading: boolean } {
  // Fixed at mount: other variables would miss the cache and load the chips again. Only staff get theirs once they are known.
  const [ids] = useState(() => ({ sessionID: getUniqueID(), requestID: getUniqueID() }));
  const shouldShowDebugMenu = useViewerIsStaff();
  const variables = { input: { feedLocation, context, ...ids, shouldShowDebugMenu } };
  useSeedQuery(MWEB_SUBFEEDS_QUERY, variables, seed ? { subfeeds: seed as never } : null);
  const query = useQuery(MWEB_SUBFEEDS_QUERY, {
    variables,
    skip: !enabled,
    // The band keeps its room for the first request only.
    notifyOnNetworkStatusChange: false,
    context: ALLOWS_FAILED_ENTRIES,
  });
  useFeedFact(!enabled, query);
  const { data, loading } = query;
  const edges = data?.subfeeds?.edges;
  const chips = useMemo(
    () =>
      (edges ?? []).flatMap(({ node }) => {
        if (!node?.name) return [];
        const { categoryIDAllowlist, collectionIDAllowlist } = node.locationAttributes ?? {};
        return {
          id: node.id,
          label: node.name,
          categoryId: categoryIDAllowlist?.[0],
          collectionId: collectionIDAllowlist?.[0],
        };
      }),
    [edges],
  );
  // A request that hasn't started counts as loading, so that the band keeps its room for it.
  return { chips, loading: loading || !enabled };
}
