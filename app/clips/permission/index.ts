import { graphql } from '#app/graphql';

/** Whether the viewer may clip a stream or a video. The portal pages send it too, so this module imports no UI. */
export const CAN_CREATE_CLIP_QUERY = graphql(`
  query CanCreateClip($broadcasterID: ID, $vodID: ID) {
    canCreateClip(broadcasterID: $broadcasterID, vodID: $vodID) {
      isAllowed
      errorCode
      requiredFollowingLengthMinutes
    }
  }
`);
