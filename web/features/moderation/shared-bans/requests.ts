/*
 * Loads a channel's requests to share bans and offers the actions on them. The query and both
 * mutations read the same fragment, so a successful answer carries the channel's updated list for
 * Apollo's cache. When a mutation brings back no channel, the list is fetched again to see whether
 * the action took effect anyway. An action is tracked only once it is known to have succeeded.
 */
import { useMutation, useQuery } from '@apollo/client/react';
import { type DocumentType, graphql } from '#app/graphql';
import { noop } from '#app/platform';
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

/**
 * The types are derived from the query, so a field added to the fragment also appears in
 * SharedBanRequest.
 */
type Settings = NonNullable<
  NonNullable<DocumentType<typeof REQUESTS_QUERY>['channel']>['moderationSettings']
>;
export type SharedBanRequest = NonNullable<Settings['sharedBanRequests']>[number];

/** The requests to share bans that a channel has sent or received. `answer` resolves with whether it went through. */
export function useSharedBanRequests(channelID: string, channelLogin: string) {
  const { data, loading, refetch } = useQuery(REQUESTS_QUERY, { variables: { channelID } });
  const [mutate] = useMutation(ANSWER_MUTATION);
  const [mutateAsk] = useMutation(ASK_MUTATION);

  // Acceptance is tested first, as it applies in both directions. For channel 7, an open request
  // from 9 to 7 is incoming, and one from 7 to 9 is pending.
  function kindOf({ isAccepted, requestedUser }: SharedBanRequest): SharedBanRequestKind {
    if (isAccepted) return SharedBanRequestKind.Accepted;
    return requestedUser.id === channelID ? SharedBanRequestKind.Incoming : SharedBanRequestKind.Pending;
  }

  /** Reads the requests after a failure: only the response may have been lost. */
  async function holdsNow(test: (requests: readonly SharedBanRequest[]) => boolean): Promise<boolean> {
    // A failed refetch becomes undefined and counts as "no". The list must exist before the test
    // runs: a removed request is recognised by its absence, which a missing list would seem to
    // confirm.
    const requests = (await refetch().catch(noop))?.data?.channel?.moderationSettings?.sharedBanRequests;
    return Boolean(requests && test(requests));
  }

  async function answer(
    { id, requestingUser, requestedUser }: SharedBanRequest,
    action: SharedBanUserAction,
  ) {
    // The catch turns a rejected call into undefined, so that it takes the same path as an answer
    // without a channel.
    const result = await mutate({ variables: { input: { channelID, requestID: id, action } } }).catch(noop);
    // An accepted request stays in the list with isAccepted set. After any other action, success
    // means that the request is gone.
    const isAnswered = (requests: readonly SharedBanRequest[]) => {
      const request = requests.find((other) => other.id === id);
      return action === SharedBanUserAction.Accept ? request?.isAccepted === true : !request;
    };
    // The refetch runs only if the mutation returned no channel. Returning before the tracking
    // call keeps failed actions out of the statistics.
    if (!result?.data?.answerSharedBanRequest?.channel && !(await holdsNow(isAnswered))) return false;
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
    const variables = { input: { channelID, targetChannelID: target.id } };
    const result = await mutateAsk({ variables }).catch(noop);
    // The list holds requests in both directions, so the target has to be the requested user. A
    // request that the target sent to this channel doesn't match.
    const isAsked = (requests: readonly SharedBanRequest[]) =>
      requests.some(({ requestedUser }) => requestedUser.id === target.id);
    if (!result?.data?.askToShareBans?.channel && !(await holdsNow(isAsked))) return false;
    // No request object is at hand here, so the parties are filled in directly: this channel is
    // the requester and the target is the other user.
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

  // The list is undefined, not empty, until data arrives, so callers can tell "not known" from "no
  // requests".
  return {
    requests: data?.channel?.moderationSettings?.sharedBanRequests,
    loading,
    refetch,
    kindOf,
    answer,
    ask,
  };
}
