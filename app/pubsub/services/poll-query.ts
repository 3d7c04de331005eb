import { type DocumentType, graphql } from '#app/graphql';

/** The channel's poll that the viewer may see, and their own votes. */
export const GET_VIEWABLE_POLL_QUERY = graphql(`
  query GetViewablePoll($channelID: ID!) {
    user(id: $channelID) {
      id
      viewablePoll {
        id title status totalVotes totalVoters durationSeconds remainingDurationMilliseconds startedAt
        choices { id title totalVotes }
        settings {
          communityPointsVotes { isEnabled cost }
          multichoice { isEnabled }
        }
        topCommunityPointsContributor { communityPointsAmount user { id displayName } }
        self { voter { id votes { id base } } }
      }
    }
  }
`);

export type QueriedPoll = NonNullable<
  NonNullable<DocumentType<typeof GET_VIEWABLE_POLL_QUERY>['user']>['viewablePoll']
>;
