import { useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  Button,
  CheckBox,
  ConfirmationDialog,
  CoreText,
  defineMessages,
  formatWholeNumber,
  spacing,
} from '#app/components';
import { isAffordable, PointsIcon, usePointsDisplay } from '../../../channel-points';
import { BalanceFooter } from '../../../channel-points/reward-center';

export const messages = defineMessages({
  // A button: gives one’s vote.
  vote: { id: 'PollVote.vote', defaultMessage: 'Vote' },
  voteWithPoints: { id: 'PollVote.voteWithPoints', defaultMessage: 'Vote with {pointsName}, {cost}' },
  contributor: { id: 'PollVote.contributor', defaultMessage: '{displayName} spent {amount} {pointsName}!' },
  someone: { id: 'PollVote.someone', defaultMessage: 'Someone' },
  confirmTitle: { id: 'PollVote.confirmTitle', defaultMessage: 'Vote again?' },
  confirmBody: { id: 'PollVote.confirmBody', defaultMessage: 'Each further vote costs {cost} {pointsName}.' },
  skipConfirmation: { id: 'PollVote.skipConfirmation', defaultMessage: "Don't ask me again" },
});

const styles = StyleSheet.create({
  cost: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0050 },
  confirmation: { gap: spacing.s0150 },
  confirmationRow: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0100 },
  confirmationText: { flex: 1 },
});

interface InChannel {
  channelLogin: string | undefined;
}

interface ChannelPointsVoteButtonProps extends InChannel {
  cost: number;
  disabled: boolean;
  onPress(): void;
}

export function ChannelPointsVoteButton({
  channelLogin,
  cost,
  disabled,
  onPress,
}: ChannelPointsVoteButtonProps) {
  const intl = useIntl();
  const { balance, pointsName, pointsImageURL } = usePointsDisplay(channelLogin);
  const isDisabled = disabled || !isAffordable(balance, cost);
  const color = isDisabled ? 'textButtonDisabled' : 'textBase';
  const price = formatWholeNumber(intl, cost);
  const label = intl.formatMessage(messages.voteWithPoints, { pointsName, cost: price });
  return (
    <Button
      size="small"
      variant="secondary"
      fullWidth
      disabled={isDisabled}
      onPress={onPress}
      accessibilityLabel={label}
      meaning={label}
      labelReplacesText
      trailing={
        <View style={styles.cost}>
          <PointsIcon imageURL={pointsImageURL} fillColor={color} />
          <CoreText bold colorOverride={color}>
            {price}
          </CoreText>
        </View>
      }
      testID="highlight-channel-poll-cp-vote"
    >
      {intl.formatMessage(messages.vote)}
    </Button>
  );
}

export function PollChannelPointsBalance({
  channelLogin,
  pendingSpend,
}: InChannel & { pendingSpend: number }) {
  const { balance, pointsName, pointsImageURL } = usePointsDisplay(channelLogin);
  return (
    <BalanceFooter
      pointsName={pointsName}
      pointsImageURL={pointsImageURL}
      balance={balance === null ? null : Math.max(0, balance - pendingSpend)}
      testID="highlight-channel-poll-balance"
    />
  );
}

interface PollTopContributorRowProps extends InChannel {
  displayName: string | null | undefined;
  amount: number;
}

export function PollTopContributorRow({ channelLogin, displayName, amount }: PollTopContributorRowProps) {
  const intl = useIntl();
  const { pointsName } = usePointsDisplay(channelLogin);
  return (
    <CoreText type="caption" color="alt-2" textAlign="center" testID="highlight-channel-poll-top-contributor">
      {intl.formatMessage(messages.contributor, {
        displayName: displayName || intl.formatMessage(messages.someone),
        amount: formatWholeNumber(intl, amount),
        pointsName,
      })}
    </CoreText>
  );
}

interface VoteAgainModalProps extends InChannel {
  show: boolean;
  cost: number;
  onConfirm(asksAgain: boolean): void;
  onClose(): void;
}

export function VoteAgainModal({ channelLogin, show, cost, onConfirm, onClose }: VoteAgainModalProps) {
  const intl = useIntl();
  const { pointsName, pointsImageURL } = usePointsDisplay(channelLogin);
  const [asksAgain, setAsksAgain] = useState(true);
  return (
    <ConfirmationDialog
      show={show}
      title={intl.formatMessage(messages.confirmTitle)}
      actionButtonProps={{
        label: intl.formatMessage(messages.vote),
        onAction() {
          // A question that closes still takes a tap, though its price may be another one by now.
          if (show) onConfirm(asksAgain);
        },
      }}
      onRequestClose={onClose}
      testID="highlight-channel-poll-vote-again"
    >
      <View style={styles.confirmation}>
        <View style={styles.confirmationRow}>
          <PointsIcon imageURL={pointsImageURL} size={24} />
          <View style={styles.confirmationText}>
            <CoreText>
              {intl.formatMessage(messages.confirmBody, { cost: formatWholeNumber(intl, cost), pointsName })}
            </CoreText>
          </View>
        </View>
        <CheckBox
          checked={!asksAgain}
          onChange={() => setAsksAgain(!asksAgain)}
          label={intl.formatMessage(messages.skipConfirmation)}
        />
      </View>
    </ConfirmationDialog>
  );
}
