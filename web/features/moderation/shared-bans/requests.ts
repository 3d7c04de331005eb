import { useMutation, useQuery } from '@apollo/client/react';
import { type DocumentType, graphql } from '#app/graphql';
import type { ValueOf } from '#web/core-ui/theme';
import { SharedBanUserAction, trackSharedBanUserAction } from './tracking';

/** A pending request is one that the channel sent. */
export const SharedBanRequestKind = {
  Accepted: 'accepted',
  Pending: 'pending',
  Incoming: 'incoming',
} as const;
export type SharedBanRequestKind = ValueOf<typeof SharedBanRequestKind>;

graphql(`
  fragment SharedBanParty on User {
    id
    login
    displayName
    profileImageURL(width: 70)
  }
`);

graphql(`
  fragment SharedBanRequestsOfChannel on Channel {
    id
    moderationSettings {
      sharedBanRequests {
        id
        isAccepted
        requestingUser {
          ...SharedBanParty
        }
        requestedUser {
          ...SharedBanParty
        }
      }
    }
  }
`);

const REQUESTS_QUERY = graphql(`
  query SharedBanRequests($channelID: ID!) {
    channel(id: $channelID) {
      ...SharedBanRequestsOfChannel
    }
  }
`);

const ANSWER_MUTATION = graphql(`
  mutation AnswerSharedBanRequest($input: AnswerSharedBanRequestInput!) {
    answerSharedBanRequest(input: $input) {
      channel {
        ...SharedBanRequestsOfChannel
      }
      error {
        code
      }
    }
  }
`);

const ASK_MUTATION = graphql(`
  mutation AskToShareBans($input: AskToShareBansInput!) {
    askToShareBans(input: $input) {
      channel {
        ...SharedBanRequestsOfChannel
      }
      error {
        code
      }
    }
  }
`);

type Settings = NonNullable<
  NonNullable<DocumentType<typeof REQUESTS_QUERY>['channel']>['moderationSettings']
>;
export type SharedBanRequest = NonNullable<Settings['sharedBanRequests']>[number];

/** The requests to share bans that a channel has sent or received. `answer` resolves with whether it went through. */
export function useSharedBanRequests(channelID: string, channelLogin: string) {
  const { data, loading, refetch } = useQuery(REQUESTS_QUERY, { variables: { channelID } });
  const [mutate] = useMutation(ANSWER_MUTATION);
  const [mutateAsk] = useMutation(ASK_MUTATION);

  function kindOf({ isAccepted, requestedUser }: SharedBanRequest): SharedBanRequestKind {
    if (isAccepted) return SharedBanRequestKind.Accepted;
    return requestedUser.id === channelID ? SharedBanRequestKind.Incoming : SharedBanRequestKind.Pending;
  }

  async function answer(
    { id, requestingUser, requestedUser }: SharedBanRequest,
    action: SharedBanUserAction,
  ) {
    const result = await mutate({ variables: { input: { channelID, requestID: id, action } } });
    if (!result.data?.answerSharedBanRequest?.channel) return false;
    trackSharedBanUserAction({
      channelID,
      channel: channelLogin,
      requesterID: requestingUser.id,
      requesterLogin: requestingUser.login,
      sharedBanUserID: requestedUser.id,
      sharedBanUserLogin: requestedUser.login,
      action,
    });
    return true;
  }

  /** Asks another channel to share bans. Resolves with whether the request was sent. */
  async function ask(target: { id: string; login?: string | null }): Promise<boolean> {
    const result = await mutateAsk({ variables: { input: { channelID, targetChannelID: target.id } } });
    if (!result.data?.askToShareBans?.channel) return false;
    trackSharedBanUserAction({
      channelID,
      channel: channelLogin,
      requesterID: channelID,
      requesterLogin: channelLogin,
      sharedBanUserID: target.id,
      sharedBanUserLogin: target.login,
      action: SharedBanUserAction.Add,
    });
    return true;
  }

  return {
    requests: data?.channel?.moderationSettings?.sharedBanRequests,
    loading,
    refetch,
    kindOf,
    answer,
    ask,
  };
}
