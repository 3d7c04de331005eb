import { graphql } from '#app/graphql';

export const RTJ_VIEWER_REQUIREMENTS_QUERY = graphql(`
  query RequestToJoinViewerRequirements($channelID: ID!) {
    user(id: $channelID) {
      id
      self {
        follower { followedAt }
        subscriptionBenefit { id }
        subscriptionTenure(tenureMethod: CUMULATIVE) { months }
      }
    }
  }
`);

export const COLLABORATION_GROUP_BY_CHANNEL_QUERY = graphql(`
  query CollaborationGroupByChannel($channelID: ID!) {
    collaborationGroupByChannel(channelID: $channelID) {
      id
      collaborators {
        id role status
        user { id login displayName profileImageURL(width: 300) primaryColorHex }
      }
    }
  }
`);

export const ADD_VIEWER_TO_RTJ_QUEUE_MUTATION = graphql(`
  mutation AddViewerToRTJQueue($input: AddViewerToRTJQueueInput!) {
    addViewerToRTJQueue(input: $input) { heartbeatIntervalMilliseconds error { code } }
  }
`);

export const REMOVE_VIEWER_FROM_RTJ_QUEUE_MUTATION = graphql(`
  mutation RemoveViewerFromRTJQueue($input: RemoveViewerFromRTJQueueInput!) {
    removeViewerFromRTJQueue(input: $input) { error { code } }
  }
`);

export const UPDATE_RTJ_HEARTBEAT_MUTATION = graphql(`
  mutation UpdateRTJHeartbeat($input: UpdateRTJHeartbeatInput!) {
    updateRTJHeartbeat(input: $input) { heartbeatIntervalMilliseconds error { code } }
  }
`);

const PHONE_NUMBER_NOT_VERIFIED = 'PHONE_NUMBER_NOT_VERIFIED';

export type RtjAddResult = 'joined' | 'blocked' | 'needsPhoneVerify';

/** What a response's code means. `hasJustVerified` keeps a second refusal from repeating the phone verification. */
export function classifyAddResult(code: string | null | undefined, hasJustVerified: boolean): RtjAddResult {
  if (!code || code === 'USER_ALREADY_IN_QUEUE') return 'joined';
  return code === PHONE_NUMBER_NOT_VERIFIED && !hasJustVerified ? 'needsPhoneVerify' : 'blocked';
}
