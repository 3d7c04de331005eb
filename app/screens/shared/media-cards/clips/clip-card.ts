import { type DocumentType, graphql } from '#app/graphql';
import { parseTimeOrZero } from '#app/platform';
import { fillImageTemplate, usablePreviewTemplate } from '../image-templates';

const LANDSCAPE_WIDTH = 480;
const LANDSCAPE_HEIGHT = 272;

const CLIP_CARD_FRAGMENT = graphql(`
  fragment BrowseCategoryClipCard on Clip {
    id
    slug
    title
    viewCount
    isFeatured
    thumbnailURL(width: 480, height: 272)
    broadcaster { id login displayName }
    game { id name }
    assets { id aspectRatio createdAt thumbnailURL(height: 480) }
  }
`);

export type ClipCard = DocumentType<typeof CLIP_CARD_FRAGMENT>;

export const clipLandscapeThumbnailURL = (template: string | null | undefined): string =>
  fillImageTemplate(usablePreviewTemplate(template), LANDSCAPE_WIDTH, LANDSCAPE_HEIGHT);

/** The thumbnail of a clip's newest portrait cut. */
export const portraitThumbnailURL = ({ assets }: Pick<ClipCard, 'assets'>): string | undefined =>
  (assets ?? [])
    .filter((asset) => (asset.aspectRatio ?? 0) < 1 && asset.thumbnailURL)
    .sort((a, b) => parseTimeOrZero(b.createdAt) - parseTimeOrZero(a.createdAt))[0]?.thumbnailURL ??
  undefined;
