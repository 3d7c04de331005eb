import { graphql } from '#app/graphql';

// The qualities take the same codecs as in ClipRenderStatus, so that polling compares URLs of the same rendition.
graphql(`
  fragment RecapsCurationClip on Clip {
    id
    slug
    title
    durationSeconds
    assets {
      aspectRatio
      creationState
      thumbnailURL(height: 720)
      curator { displayName }
      videoQualities(params: { supportedCodecs: [AVC, HEVC] }) { frameRate sourceURL }
    }
    playbackAccessToken(params: { platform: "web", playerType: "clips-download" }) { value signature }
  }
`);

graphql(`
  fragment RecapsCurationRecap on Recap {
    id
    title
    state
    postedAt
    clips { streamOffsetSeconds clip { ...RecapsCurationClip } }
  }
`);

export const RECAPS_CURATION_QUERY = graphql(`
  query RecapsCuration($channelID: ID!, $startedAt: Time, $sort: RecapCandidateSort!, $after: Cursor) {
    user(id: $channelID) {
      id
      streamSummaries(first: 1, startedAt: $startedAt) {
        video { id }
        streamRecap {
          recap { ...RecapsCurationRecap }
          recapCandidates(first: 100, after: $after, sort: $sort) {
            edges { cursor node { curatorRole isInRecap clip { ...RecapsCurationClip } } }
            pageInfo { hasNextPage }
          }
        }
      }
    }
  }
`);

export const ADD_CLIP_TO_RECAP_MUTATION = graphql(`
  mutation AddClipToRecap($input: AddClipToRecapInput!) {
    addClipToRecap(input: $input) { error recap { ...RecapsCurationRecap } }
  }
`);

export const REMOVE_CLIP_FROM_RECAP_MUTATION = graphql(`
  mutation RemoveClipFromRecap($input: RemoveClipFromRecapInput!) {
    removeClipFromRecap(input: $input) { error }
  }
`);

export const DELETE_RECAP_MUTATION = graphql(`
  mutation DeleteRecap($input: DeleteRecapInput!) {
    deleteRecap(input: $input) { error }
  }
`);

export const UPDATE_RECAP_MUTATION = graphql(`
  mutation UpdateRecap($input: UpdateRecapInput!) {
    updateRecap(input: $input) { error recap { id title } }
  }
`);

export const CLIP_RENDER_STATUS_QUERY = graphql(`
  query ClipRenderStatus($slug: ID!) {
    clip(slug: $slug) {
      id
      slug
      title
      durationSeconds
      assets {
        id
        type
        aspectRatio
        creationState
        thumbnailURL(height: 720)
        videoQualities(params: { supportedCodecs: [AVC, HEVC] }) { frameRate quality height width sourceURL }
        curator { id login displayName }
      }
      playbackAccessToken(params: { platform: "web", playerType: "clips-download" }) { signature value }
    }
  }
`);
