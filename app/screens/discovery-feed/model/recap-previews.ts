/*
 * Asks for the first recaps of the recap row and turns the answer into recap cards. The mapping
 * needs nothing but the response data: it drops entries that lack a story, a creator or a recap,
 * and replaces missing values with undefined or a plain default. Clip times pass through parseAtMs
 * on the way, so a card holds the phone's time and not the service's text.
 */
import { type DocumentType, graphql } from '#app/graphql';
import { toPhoneTime } from '#app/platform';
import type { RecapCard } from './recap-card';

const RECAPS_PREVIEW_LIMIT = 4;

/**
 * With the offset fixed at 0, this asks for the first four recaps and no later ones.
 */
export const RECAPS_PREVIEWS_INPUT = {
  limit: RECAPS_PREVIEW_LIMIT,
  offset: 0,
  hasRecap: true,
  capabilities: ['MENTION_STICKER', 'FULL_FLATTENING', 'PORTRAIT_CLIP', 'VIDEO', 'RESHARE'],
};

/** The clip's language, category and labels are for the ad beside the row: its request lists every card. */
export const RECAPS_PREVIEWS_QUERY = graphql(`
  query RecapsPreviews($input: StoryPreviewsWithOrderInput!) {
    storyPreviewsWithOrder(input: $input) {
      previews {
        id
        recap { clipCount latestClipAt }
        story {
          id
          creator { id login displayName profileImageURL(width: 70) adProperties { requiredAge } }
          content {
            thumbnailAssetURL
            flattenedAsset { id thumbnailURL renditions { url } }
            baseLayer {
              __typename
              ... on StoryClipBlock {
                clip {
                  id
                  slug
                  title
                  language
                  game { id isMature }
                  contentClassificationLabels { id localizedName }
                  contentClassificationLabelPolicyProperties { ...ContentLabelPolicy }
                }
              }
            }
          }
        }
      }
    }
  }
`);

/** What the phone's clock shows at an ISO date-time of the service, in epoch milliseconds; null for anything else. */
export function parseAtMs(value: unknown): number | null {
  // NaN stands for both failures, a value that isn't a string and a string that isn't a date. The
  // check below tests for NaN and not for falsiness, because 0 is a valid time.
  const atMs = typeof value === 'string' ? Date.parse(value) : Number.NaN;
  return Number.isNaN(atMs) ? null : toPhoneTime(atMs);
}

/**
 * Undefined data gives an empty list. The cards keep the order of the service's previews, since a
 * dropped entry just contributes an empty array.
 */
export function mapRecapCards(data: DocumentType<typeof RECAPS_PREVIEWS_QUERY> | undefined): RecapCard[] {
  return (data?.storyPreviewsWithOrder?.previews ?? []).flatMap(({ story, recap }) => {
    if (!story?.creator || !recap) return [];
    const { creator, content } = story;
    // The first block with a clip supplies the title, slug, labels and ad targeting. The query
    // asks for a clip on StoryClipBlock alone, hence the "in" check. For blocks without a clip,
    // then clip A, then clip B, this gives A; with no clip at all, those card fields stay
    // undefined.
    const [clip] = (content?.baseLayer ?? []).flatMap((block) => ('clip' in block && block.clip) || []);
    // The flattened asset's thumbnail goes before the story's own, and the video is the first
    // rendition that has a URL.
    return {
      creatorId: creator.id,
      creatorLogin: creator.login ?? '',
      creatorDisplayName: creator.displayName ?? '',
      creatorAvatarUrl: creator.profileImageURL ?? undefined,
      thumbnailUrl: content?.flattenedAsset?.thumbnailURL ?? content?.thumbnailAssetURL ?? undefined,
      videoUrl: content?.flattenedAsset?.renditions?.find(({ url }) => url)?.url ?? undefined,
      gate: {
        channelLogin: creator.login,
        requiredAge: creator.adProperties?.requiredAge,
        labels: clip?.contentClassificationLabels,
        policy: clip?.contentClassificationLabelPolicyProperties,
      },
      storyId: story.id,
      clipCount: recap.clipCount,
      latestClipAtMs: parseAtMs(recap.latestClipAt) ?? undefined,
      clipTitle: clip?.title ?? undefined,
      clipSlug: clip?.slug ?? undefined,
      clipAdTargeting: clip && {
        gameId: clip.game?.id,
        gameIsMature: clip.game?.isMature ?? undefined,
        language: clip.language ?? undefined,
        contentLabelIds: clip.contentClassificationLabels?.map(({ id }) => id) ?? [],
      },
    };
  });
}
