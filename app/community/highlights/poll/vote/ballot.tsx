import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  Button,
  CoreText,
  DoubleTapShield,
  defineMessages,
  StatusText,
  spacing,
  useIsRowTight,
  usePagesFocus,
} from '#app/components';
import { ofCode } from '#app/moderation/operations';
import { isPollEnded } from '#app/pubsub';
import { isAffordable, usePointsDisplay } from '../../../channel-points';
import { HighlightFoot } from '../../card';
import { PollChoiceRows, type PollSurface } from './choice-rows';
import {
  ChannelPointsVoteButton,
  PollChannelPointsBalance,
  PollTopContributorRow,
  messages as pointsMessages,
  VoteAgainModal,
} from './points';
import type { PollVote, VotablePoll, VoteNotice } from './use-poll-vote';

const messages = defineMessages({
  voted: { id: 'PollVote.voted', defaultMessage: 'Voted' },
  chooseFirst: { id: 'PollVote.chooseFirst', defaultMessage: 'Pick a choice first.' },
  failed: { id: 'PollVote.failed', defaultMessage: "Your vote didn't go through. Please try again." },
  unconfirmed: {
    id: 'PollVote.unconfirmed',
    defaultMessage:
      "We couldn't confirm your vote. Voting again for the same choice won't count or cost twice.",
  },
  alreadyVoted: { id: 'PollVote.alreadyVoted', defaultMessage: "You've already used your free vote." },
  ended: { id: 'PollVote.ended', defaultMessage: 'This poll has ended.' },
  forbidden: { id: 'PollVote.forbidden', defaultMessage: "You can't vote in this poll." },
  notEnough: { id: 'PollVote.notEnough', defaultMessage: "You don't have enough points for another vote." },
});

const REFUSALS = {
  TOKENS_REQUIRED: messages.alreadyVoted,
  POLL_NOT_ACTIVE: messages.ended,
  POLL_NOT_FOUND: messages.ended,
  USER_FORBIDDEN: messages.forbidden,
  INSUFFICIENT_POINTS: messages.notEnough,
};

const styles = StyleSheet.create({
  ballot: { gap: spacing.s0100 },
  buttons: { flexDirection: 'row', gap: spacing.s0100 },
});

function textOf(notice: VoteNotice) {
  if (notice.kind === 'choose-first') return messages.chooseFirst;
  if (notice.kind === 'unconfirmed') return messages.unconfirmed;
  return ofCode(REFUSALS, notice.code) ?? messages.failed;
}

const Notice = ({ notice }: { notice: VoteNotice }) => (
  <StatusText type="caption" color="error" textAlign="center" testID="highlight-channel-poll-notice">
    {useIntl().formatMessage(textOf(notice))}
  </StatusText>
);

interface PollBallotProps {
  payload: VotablePoll;
  vote: PollVote;
  surface?: PollSurface;
}

/** A poll's choices and the buttons to vote. Paid votes are offered once the free one is used. */
export function PollBallot({ payload, vote, surface }: PollBallotProps) {
  const { channelLogin, cpVoteCost, topCommunityPointsContributor: top } = payload;
  const { isOpen, hasVoted, canVote } = vote;
  const { formatMessage } = useIntl();
  const buttonsFocus = usePagesFocus();
  const isEnded = isPollEnded(payload.status);
  const sellsVotes = isOpen && payload.cpVotingEnabled && !payload.isBroadcaster;
  const { balance } = usePointsDisplay(channelLogin);
  // A tight row has room for one button: the one that can be pressed, or else "Voted".
  const showsOneButton = useIsRowTight() && sellsVotes;
  const showsPaidButton = sellsVotes && (!showsOneButton || (hasVoted && isAffordable(balance, cpVoteCost)));
  const offersChoice = isOpen && (!hasVoted || sellsVotes);
  return (
    <View style={styles.ballot}>
      <PollChoiceRows
        surface={surface}
        counts={vote.counts}
        selectedID={offersChoice ? vote.selectedID : vote.votedChoiceID}
        isEnded={isEnded}
        onSelect={offersChoice ? vote.select : undefined}
      />
      {top && (
        <PollTopContributorRow
          channelLogin={channelLogin}
          displayName={top.user?.displayName}
          amount={top.communityPointsAmount ?? 0}
        />
      )}
      {payload.isChatBanned && !isEnded && (
        <CoreText type="caption" color="alt-2" textAlign="center">
          {formatMessage(messages.forbidden)}
        </CoreText>
      )}
      <HighlightFoot>
        {(isOpen || vote.notice) && (
          <View {...buttonsFocus} style={styles.ballot}>
            {isOpen && (
              <View style={styles.buttons}>
                {!(showsOneButton && showsPaidButton) && (
                  <Button
                    size="small"
                    fullWidth
                    disabled={hasVoted || !canVote}
                    onPress={vote.voteForFree}
                    testID="highlight-channel-poll-vote"
                  >
                    {formatMessage(hasVoted ? messages.voted : pointsMessages.vote)}
                  </Button>
                )}
                {showsPaidButton && (
                  <ChannelPointsVoteButton
                    channelLogin={channelLogin}
                    cost={cpVoteCost}
                    disabled={!hasVoted || !canVote}
                    onPress={vote.voteWithPoints}
                  />
                )}
                <DoubleTapShield content={showsOneButton && showsPaidButton} />
              </View>
            )}
            {/* Below the buttons, which mustn't move under the finger. */}
            {vote.notice && <Notice notice={vote.notice} />}
          </View>
        )}
      </HighlightFoot>
      {sellsVotes && (
        <>
          <PollChannelPointsBalance channelLogin={channelLogin} pendingSpend={vote.pendingSpend} />
          <VoteAgainModal
            channelLogin={channelLogin}
            show={vote.isConfirming}
            cost={cpVoteCost}
            onConfirm={vote.confirm}
            onClose={vote.closeConfirmation}
          />
        </>
      )}
    </View>
  );
}
