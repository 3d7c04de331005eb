import { useQuery } from '@apollo/client/react';
import { graphql } from '#app/graphql';
import { clock, toPhoneTime } from '#app/platform';

const SHOUTOUT_CONTENT_QUERY = graphql(`
  query Shoutout_HighlightContentQuery($targetLogin: String!) {
    user(login: $targetLogin) {
      id
      channel {
        id
        home {
          shelves {
            categoryShelf(first: 3) {
              edges {
                node {
                  id
                  boxArtURL(width: 188, height: 250)
                  displayName
                }
              }
            }
          }
        }
        schedule {
          id
          nextSegment {
            id
            categories {
              id
              displayName
            }
            hasReminder
            startAt
            endAt
            isCancelled
            title
          }
        }
      }
    }
  }
`);

/** What a channel streams, and when it streams next. Empty while loading and after a failure. */
export function useShoutoutContent(targetLogin: string) {
  const { data } = useQuery(SHOUTOUT_CONTENT_QUERY, {
    variables: { targetLogin },
    // By the channel's next shout-out, its next stream may have moved, or be another one.
    fetchPolicy: 'cache-and-network',
    nextFetchPolicy: 'cache-first',
  });
  const channel = data?.user?.channel;
  const segment = channel?.schedule?.nextSegment;
  const startsAtMs = Date.parse(segment?.startAt ?? '');
  // The cached stream may have started.
  const isAhead = toPhoneTime(startsAtMs) > clock().now();
  return {
    categories: channel?.home?.shelves?.categoryShelf?.edges?.flatMap(({ node }) => node ?? []) ?? [],
    nextStream:
      segment && isAhead && !segment.isCancelled
        ? { startsAtMs, title: segment.title || segment.categories?.[0]?.displayName }
        : null,
  };
}
