/*
 * Fetches the recaps bar while the caller enables it, and returns its data, the loading state and
 * a `reread` obtained from the feed's store. The query result passes through a last-known holder
 * on its way out, as Apollo's cache doesn't keep it.
 */
import { useQuery } from '@apollo/client/react';
import { allowsFailedFields, type DocumentType, graphql } from '#app/graphql';
import { useLastKnown } from '#app/platform';
import { useFeedFact } from '../../store';

/** The least number of other creators' cards with which the shelf shows. */
export const ANNOUNCEMENTS_RECAPS_BAR_MIN_ITEMS = 2;

/**
 * Text is requested for plain-text caption tokens alone, and other tokens add nothing to a title.
 * The preview's `id` and the story's `id` are both needed, because the host's pager entry carries
 * both.
 */
const ANNOUNCEMENTS_RECAPS_BAR_QUERY = graphql(`
  query AnnouncementsRecapsBar {
    announcementsRecapsBar {
      creatorSelfRecap { ...RecapsShelfRecap }
      items {
        channel { ...RecapsShelfChannel }
        content {
          __typename
          ... on Recap { ...RecapsShelfRecap }
          ... on StoryPreview {
            id
            recap { latestClipAt }
            story {
              id
              createdAt
              creator { ...RecapsShelfChannel }
              content {
                caption { __typename ... on StoryPlainTextToken { plainText } }
                flattenedAsset { id thumbnailURL }
                thumbnailAssetURL
              }
            }
          }
        }
      }
    }
  }
  fragment RecapsShelfChannel on User { id login displayName profileImageURL(width: 70) }
  fragment RecapsShelfRecap on Recap {
    id
    title
    streamStartAt
    streamEndAt
    postedAt
    channel { ...RecapsShelfChannel }
    clips { clip { id title assets { id creationState aspectRatio thumbnailURL(height: 540) } } }
  }
`);

export type RecapsBarData = DocumentType<typeof ANNOUNCEMENTS_RECAPS_BAR_QUERY>;

/** Not cached, so that curation's writes to a recap never make the covered shelf fetch again. */
export function useAnnouncementsRecapsBarQuery(enabled: boolean) {
  // A refetch doesn't re-render the shelf just to report that it is loading. The context names the
  // viewer's own recap as a field that may fail.
  const query = useQuery(ANNOUNCEMENTS_RECAPS_BAR_QUERY, {
    skip: !enabled,
    fetchPolicy: 'no-cache',
    notifyOnNetworkStatusChange: false,
    context: allowsFailedFields('announcementsRecapsBar.creatorSelfRecap'),
  });
  const reread = useFeedFact(!enabled, query);
  const data = useLastKnown('recaps', query.data);
  // Data is withheld while disabled, even if an earlier answer is still held.
  return { data: enabled ? data : undefined, loading: query.loading, reread };
}
