/*
 * Selects what a category's shelf needs of a recap, including the viewer's progress in it and
 * several thumbnails for each clip.
 */
import { graphql } from '#app/graphql';

export const CATEGORY_RECAPS_SHELF_RECAP_FRAGMENT = graphql(`
  fragment CategoryRecapsShelfRecap on Recap {
    id
    title
    postedAt
    streamStartAt
    streamEndAt
    viewCount
    self { clipResumeIndex watchedStatus }
    channel { id login displayName profileImageURL(width: 70) }
    clips { clip { id title assets { id aspectRatio creationState thumbnailURL(height: 272) } } }
  }
`);
