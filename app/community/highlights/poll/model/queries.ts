import { type DocumentType, graphql } from '#app/graphql';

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

export const CHANNEL_POLL_GET_USER_STATUS_QUERY = graphql(`
  query ChannelPoll_GetUserStatus($channelID: ID!) {
    channel: user(id: $channelID) {
      id
      self { banStatus { isPermanent } }
    }
  }
`);

export const VOTE_IN_POLL_MUTATION = graphql(`
  mutation ChannelPollContext_VoteInPoll($input: VoteInPollInput!) {
    voteInPoll(input: $input) {
      voter {
        id
        choices {
          id
          pollChoice { id }
          tokens { communityPoints id }
          votes { total communityPoints base id }
        }
        poll { id }
        tokens { communityPoints id }
        user { id login displayName }
        votes { total communityPoints base id }
      }
      error { code }
    }
  }
`);
