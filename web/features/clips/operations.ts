import { ServerError } from '@apollo/client/errors';
import { type DocumentType, graphql } from '#app/graphql';

export const CLIP_EDITOR_QUERY = graphql(`
  query ClipEditor($slug: ID!) {
    clip(slug: $slug) {
      id
      title
      createdAt
      durationSeconds
      assets { id type layout aspectRatio creationState thumbnailURL downloadQualities { sourceURL } }
      playbackAccessToken(params: { platform: "web", playerType: "clips-download" }) { signature value }
    }
    currentUser { id }
  }
`);

export const CLIP_TRANSCRIPT_QUERY = graphql(`
  query ClipTranscript($slug: ID!) {
    clip(slug: $slug) { id transcript { isPending words { text startSeconds endSeconds } } }
  }
`);

export const CREATE_CLIP_MUTATION = graphql(`
  mutation CreateClip($input: CreateClipInput!) { createClip(input: $input) { error clip { id slug } } }
`);

export const EDIT_CLIP_MUTATION = graphql(`
  mutation EditClip($input: EditClipInput!) { editClip(input: $input) { error } }
`);

/** The error code of a payload whose request came without a valid login. */
export const NOT_AUTHENTICATED = 'NOT_AUTHENTICATED';

/** The error code for a request that failed as a whole: a 401 means that the login has expired. */
export const errorCodeOf = (error: unknown) =>
  ServerError.is(error) && error.statusCode === 401 ? NOT_AUTHENTICATED : undefined;

export type EditorClip = NonNullable<DocumentType<typeof CLIP_EDITOR_QUERY>['clip']>;
export type EditorAsset = NonNullable<EditorClip['assets']>[number];
