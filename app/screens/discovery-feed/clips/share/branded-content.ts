import { graphql } from '#app/graphql';

/** Whether a channel's live stream declares branded content. No screen sends this query yet. */
export const CLIP_BRANDED_CONTENT_QUERY = graphql(`
  query ClipBrandedContent($login: String!) {
    user(login: $login) {
      id
      stream {
        id
        contentPolicyProperties {
          hasBrandedContent
        }
      }
    }
  }
`);
