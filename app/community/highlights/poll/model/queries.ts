import { graphql } from '#app/graphql';

export const CHANNEL_POLL_GET_USER_STATUS_QUERY = graphql(`
  query ChannelPoll_GetUserStatus($channelID: ID!) {
    channel: user(id: $channelID) {
      id
      self { banStatus { isPermanent } }
    }
  }
`);

/** How many votes the viewer has bought in the channel's poll. */
export const PAID_POLL_VOTES_QUERY = graphql(`
  query ChannelPoll_PaidVotes($channelID: ID!) {
    user(id: $channelID) {
      id
      viewablePoll {
        id
        self { voter { id votes { id communityPoints } } }
      }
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
