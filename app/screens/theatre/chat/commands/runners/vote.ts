import { useApolloClient } from '@apollo/client/react';
import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import { graphql } from '#app/graphql';
import { ofCode } from '#app/moderation/operations';
import { isFailure, newUUIDv4, saveLatest, usePlatformOrNull, useTrack, type ViewerId } from '#app/platform';
import { reportErrorToSentryAndKavel } from '#app/telemetry';

export const VOTE_IN_POLL_BY_CHOICE_INDEX_MUTATION = graphql(`
  mutation VoteInPollByChoiceIndex($input: VoteInPollByChoiceIndexInput!) {
    voteInPollByChoiceIndex(input: $input) {
      voter {
        id
        poll {
          id
        }
      }
      error {
        code
      }
    }
  }
`);

const messages = defineMessages({
  voted: { id: 'VoteCommand.voted', defaultMessage: 'Successfully voted' },
  noPoll: { id: 'VoteCommand.noPoll', defaultMessage: 'There is currently no poll running.' },
  forbidden: { id: 'VoteCommand.forbidden', defaultMessage: 'You are not allowed to vote in this poll.' },
  alreadyVoted: { id: 'VoteCommand.alreadyVoted', defaultMessage: 'You already voted in this poll.' },
  invalidChoice: {
    id: 'VoteCommand.invalidChoice',
    defaultMessage: 'Please vote for a valid option. Use 1, 2, 3...',
  },
  failed: { id: 'VoteCommand.failed', defaultMessage: 'Unable to vote in poll. Please try again.' },
});

const REFUSALS = {
  USER_FORBIDDEN: messages.forbidden,
  TOKENS_REQUIRED: messages.alreadyVoted,
  POLL_NOT_ACTIVE: messages.noPoll,
  POLL_NOT_FOUND: messages.noPoll,
  INVALID_CHOICE_INDEX: messages.invalidChoice,
};

export function useVoteCommand({
  channelID,
  currentUserID,
}: {
  channelID?: string;
  currentUserID?: ViewerId;
}) {
  const { formatMessage } = useIntl();
  const client = useApolloClient();
  const platform = usePlatformOrNull();
  const track = useTrack();

  function report(error: unknown): void {
    if (platform) {
      reportErrorToSentryAndKavel(platform.errorReporter, platform.analytics, error, {
        level: 'error',
        tags: { vx_error_type: 'gql-network', vx_operation: 'VoteInPollByChoiceIndex' },
        isExpected: true,
      });
    }
  }

  /** `choiceIndex` counts from 1, as typed. */
  async function handleVote(choiceIndex: number): Promise<string | null> {
    if (!channelID || !currentUserID) return formatMessage(messages.failed);
    const input = { channelID, choiceIndex, userID: currentUserID, voteID: newUUIDv4() };
    const outcome = await saveLatest({
      subject: `vote/${channelID}`,
      value: choiceIndex,
      async send() {
        const { data } = await client.mutate({
          mutation: VOTE_IN_POLL_BY_CHOICE_INDEX_MUTATION,
          variables: { input },
        });
        return data?.voteInPollByChoiceIndex;
      },
      unchangedCode: 'TOKENS_REQUIRED',
    });
    if (outcome.status === 'replaced' || outcome.status === 'declined') return null;
    if (outcome.status === 'unknown') {
      if (outcome.error === undefined) return formatMessage(messages.noPoll);
      report(outcome.error);
    }
    if (isFailure(outcome)) return formatMessage(ofCode(REFUSALS, outcome.code) ?? messages.failed);
    const pollId = outcome.status === 'done' && outcome.payload?.voter?.poll?.id;
    if (pollId) {
      track('polls_client_interaction', {
        channel_id: channelID,
        poll_id: pollId,
        action: 'vote',
        channel_points_spent: null,
      });
    }
    return formatMessage(messages.voted);
  }
  return { handleVote };
}
