import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, defineMessages, spacing } from '#app/components';
import { useChannel } from '#app/theatre-session';
import { isAffordable } from '../model';
import {
  type PointsWallet,
  RewardCenterCTA,
  RewardCenterErrorMessage,
  SpendPointsButton,
} from '../reward-center';
import { getRequirementsChangedNotice, type RewardErrorText } from '../texts';
import { HeroEmote } from './hero-emote';
import type { EmoteUnlockOption } from './options';

const messages = defineMessages({
  question: {
    id: 'EmoteUnlock.question',
    defaultMessage: 'Is this the emote you want? If so, unlock it below!',
  },
  insufficient: {
    id: 'EmoteUnlock.insufficient',
    defaultMessage: "You don't have enough points for this reward!",
  },
  unlock: { id: 'EmoteUnlock.unlock', defaultMessage: 'Unlock' },
});

const styles = StyleSheet.create({
  message: { gap: spacing.s0100 },
  hero: { width: '100%', alignItems: 'center', gap: spacing.s0100 },
});

interface ChosenCheckoutBodyProps {
  selectedEmote: EmoteUnlockOption;
  cost: number;
  points: PointsWallet;
  submitting: boolean;
  errorMessage: RewardErrorText | null;
  requirementsChanged: boolean;
  onTryAgain(): void;
  onConfirm(): void;
  /** Rendered below the emote. */
  children?: ReactNode;
}

export function ChosenCheckoutBody(props: ChosenCheckoutBodyProps) {
  const { selectedEmote, cost, points, submitting, errorMessage, onTryAgain } = props;
  const intl = useIntl();
  const { displayName } = useChannel();
  const notice =
    errorMessage ??
    (props.requirementsChanged && !submitting && getRequirementsChangedNotice(intl, displayName));
  return (
    <RewardCenterCTA
      message={
        <View style={styles.message} testID="emote-unlock-checkout">
          <CoreText color="alt-2">{intl.formatMessage(messages.question)}</CoreText>
          {!isAffordable(points.balance, cost) && (
            <CoreText color="error" testID="emote-unlock-insufficient">
              {intl.formatMessage(messages.insufficient)}
            </CoreText>
          )}
        </View>
      }
      button={
        notice ? (
          <RewardCenterErrorMessage
            message={notice.message}
            retryLinkText={notice.retry?.linkText}
            onTryAgain={onTryAgain}
            testID={errorMessage ? 'emote-unlock-error' : 'emote-unlock-requirements-changed'}
          />
        ) : (
          <SpendPointsButton
            cost={cost}
            text={intl.formatMessage(messages.unlock)}
            balance={points.balance}
            pointsImageURL={points.pointsImageURL}
            disabled={submitting}
            onPress={props.onConfirm}
            testID="emote-unlock-confirm-button"
          />
        )
      }
    >
      <View style={styles.hero}>
        <HeroEmote
          emoteID={selectedEmote.emoteID}
          alt={selectedEmote.token}
          testID="emote-unlock-checkout-emote"
        />
        <CoreText bold testID="emote-unlock-checkout-token">
          {selectedEmote.token}
        </CoreText>
        {props.children}
      </View>
    </RewardCenterCTA>
  );
}
