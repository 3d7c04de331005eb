/*
 * Shows the channel's current poll and lets the tester vote, collapse the card and see the error
 * banner. The poll comes from useChannelPoll; Polls decides whether its status is visible and
 * hands it to PollCard, which owns the vote, the failure message and the dismissed state. The
 * dismissed and vote-again flags are also stored outside the component, by poll and user.
 */
import { useMutation } from '@apollo/client/react';
import { useEffect, useEffectEvent, useState } from 'react';
import { graphql } from '#app/graphql';
import { newGuid } from '#app/platform';
import {
  isPollEndedStatus,
  isPollVisibleStatus,
  type Poll,
  PollAction,
  PollActionSource,
  PollServiceError,
  readPollDismissedFlag,
  readVoteAgainDialogFlag,
  sortPollChoicesByVotes,
  trackPollImpression,
  trackPollInteraction,
  writePollDismissedFlag,
  writeVoteAgainDialogFlag,
} from '#web/features/polls';
import { promptSignIn, usePageStore } from '#web/platform';
import { Action, type SceneChannel, Section, Value } from '../../scene';
import { Caption, Row } from '../../specimen';
import { useChannelPoll } from './use-channel-poll';

const VOTE_MUTATION = graphql(`
  mutation PortalVoteInPoll($input: VoteInPollInput!) {
    voteInPoll(input: $input) {
      error {
        code
      }
    }
  }
`);

/**
 * Mounted with the poll ID as its key, so a new poll starts with no failure message and with its
 * own dismissed flag.
 */
function PollCard({ poll, channelID }: { poll: Poll; channelID: string }) {
  const userID = usePageStore((state) => state.currentUser?.id);
  const [sendVote] = useMutation(VOTE_MUTATION);
  const [failure, setFailure] = useState<{ message: string; showTryAgain?: boolean } | null>(null);
  // The stored flag is read only at mount; after that, toggle writes the state and the stored flag
  // together.
  const [isDismissed, setIsDismissed] = useState(() => readPollDismissedFlag(poll.id, userID));
  const pollID = poll.id;
  // Sorts a copy, so poll.choices keeps its order. The vote buttons use that order and don't move
  // under the pointer as votes come in.
  const choices = sortPollChoicesByVotes([...poll.choices]);

  // An effect event sees the latest props without being a dependency. The remaining time is
  // rounded to whole seconds, so 12,600 ms is sent as 13.
  const trackImpression = useEffectEvent(() =>
    trackPollImpression({
      userID,
      channelID,
      pollID,
      totalResponses: poll.votes.total ?? 0,
      communityPointsPerVote: poll.settings.communityPointsVotes.cost ?? 0,
      pollDurationSecondsRemaining: Math.round((poll.remainingDurationMilliseconds ?? 0) / 1000),
    }),
  );
  // The empty list gives one impression per mount; pushed updates to the same poll don't count
  // again.
  useEffect(() => trackImpression(), []);

  const track = (action: PollAction) =>
    trackPollInteraction({ userID, channelID, pollID, action, actionSource: PollActionSource.PollInput });

  // Signed-out users are sent to sign in and no vote goes out. A refusal by the server shows its
  // code and offers no retry, while a failed request shows a message with a retry.
  async function vote(choiceID: string): Promise<void> {
    if (!userID) return promptSignIn('poll');
    // Clears the message of the previous attempt before the new one starts.
    setFailure(null);
    try {
      const { data } = await sendVote({
        variables: { input: { pollID, choiceID, userID, voteID: newGuid() } },
      });
      // Thrown inside the try, so an empty response ends in the same message as a network error.
      if (!data?.voteInPoll) throw new Error('PortalVoteInPoll returned no payload');
      const refusal = data.voteInPoll.error;
      if (refusal) return setFailure({ message: `Your vote was refused (${refusal.code}).` });
      // Reached only when the vote was accepted, so refused votes are not tracked.
      writeVoteAgainDialogFlag(pollID, userID, channelID, false);
      track(PollAction.Vote);
    } catch {
      setFailure({ message: "Your vote wasn't sent.", showTryAgain: true });
    }
  }

  // isDismissed keeps its old value throughout this call. If it was true, false is stored and
  // Expand is tracked.
  function toggle(): void {
    writePollDismissedFlag(pollID, userID, !isDismissed);
    setIsDismissed(!isDismissed);
    track(isDismissed ? PollAction.Expand : PollAction.Collapse);
  }

  return (
    <>
      <Value name="poll" value={`${poll.title} (${poll.status})`} />
      {!isDismissed && (
        <Value
          name="choices"
          value={choices.map(({ title, votes }) => `${votes.total} ${title}`).join('\n')}
        />
      )}
      <Value name="offers to vote again" value={readVoteAgainDialogFlag(pollID, userID, channelID)} />
      <Row>
        {!isDismissed &&
          !isPollEndedStatus(poll.status) &&
          poll.choices.map(({ id, title }) => (
            <Action key={id} label={`Vote: ${title}`} run={() => vote(id)} />
          ))}
        <Action label={isDismissed ? 'Expand' : 'Collapse'} run={toggle} />
      </Row>
      {failure && <PollServiceError {...failure} onClose={() => setFailure(null)} />}
    </>
  );
}

/**
 * A poll with a status that isn't visible is treated like no poll, and the caption takes its
 * place.
 */
export function Polls({ channel }: { channel: SceneChannel }) {
  const { poll, hasLoadFailed } = useChannelPoll(channel.id);
  return (
    <Section title="Polls">
      {hasLoadFailed && <Value name="poll" value="failed to load" />}
      {poll && isPollVisibleStatus(poll.status) ? (
        <PollCard key={poll.id} poll={poll} channelID={channel.id} />
      ) : (
        <Caption>Perform the scene "poll" on /service. A second vote brings the error banner.</Caption>
      )}
    </Section>
  );
}
