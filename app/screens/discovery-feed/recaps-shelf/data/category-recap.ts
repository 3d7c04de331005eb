import { graphql } from '#app/graphql';

/** A recap on a category's shelf. No query spreads it while no arm of the category shelf experiment renders one. */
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
