import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, Text, View } from 'react-native';
import {
  Button,
  CoreImage,
  CoreLink,
  CoreText,
  defineMessages,
  IconSword,
  MAX_FONT_SIZE_MULTIPLIER,
  spacing,
  Title,
  useReadFirst,
} from '#app/components';
import { getOutcomeColorCode, type PayloadOutcome } from '../model';

export const messages = defineMessages({
  cancel: { id: 'PredictionCheckout.cancel', defaultMessage: 'Cancel' },
  moderatorTitle: {
    id: 'PredictionCheckout.moderatorTitle',
    defaultMessage: 'You are participating as a moderator',
  },
  moderatorBody: {
    id: 'PredictionCheckout.moderatorBody',
    defaultMessage:
      "The streamer created this prediction. If you participate, you won't be able to help choose the outcome. {learnMore}",
  },
  learnMore: { id: 'PredictionCheckout.learnMore', defaultMessage: 'Learn more' },
  participate: { id: 'PredictionCheckout.participate', defaultMessage: 'I still want to participate' },
  termsTitle: {
    id: 'PredictionCheckout.termsTitle',
    defaultMessage: 'Predict "{outcomeName}" with {pointName}?',
  },
  termsBadge: {
    id: 'PredictionCheckout.termsBadge',
    defaultMessage: 'You will receive a temporary chat badge. You will not be able to change your pick.',
  },
  termsAgreement: {
    id: 'PredictionCheckout.termsAgreement',
    defaultMessage: 'By tapping "Cast Prediction" you agree to the Predictions Terms & Conditions.',
  },
  cast: { id: 'PredictionCheckout.cast', defaultMessage: 'Cast Prediction' },
});

const styles = StyleSheet.create({
  step: { alignItems: 'center', gap: spacing.s0150 },
  badge: { width: 45, height: 45 },
});

export const OutcomeBadge = ({ outcome }: { outcome: PayloadOutcome | undefined }) =>
  outcome?.badge?.imageURL ? <CoreImage src={outcome.badge.imageURL} alt="" style={styles.badge} /> : null;

interface StepProps {
  /** What the viewer is about to stake. */
  stake: ReactNode;
  loading: boolean;
  onCancel(): void;
}

interface ModeratorWarningStepProps extends StepProps {
  onContinue(): void;
  onLearnMore(): void;
}

export function ModeratorWarningStep({
  stake,
  loading,
  onContinue,
  onCancel,
  onLearnMore,
}: ModeratorWarningStepProps) {
  const { formatMessage } = useIntl();
  const learnMore = (
    <CoreLink key="learnMore" onPress={onLearnMore}>
      {formatMessage(messages.learnMore)}
    </CoreLink>
  );
  return (
    <View style={styles.step} testID="prediction-moderator-warning">
      <IconSword size={32} fillColor="textAlt2" />
      <Title ref={useReadFirst()} size="title" textAlign="center">
        {formatMessage(messages.moderatorTitle)}
      </Title>
      <CoreText textAlign="center">{formatMessage(messages.moderatorBody, { learnMore })}</CoreText>
      {stake}
      <Button fullWidth disabled={loading} onPress={onContinue}>
        {formatMessage(messages.participate)}
      </Button>
      <Button fullWidth variant="text" onPress={onCancel}>
        {formatMessage(messages.cancel)}
      </Button>
    </View>
  );
}

interface TermsStepProps extends StepProps {
  outcome: PayloadOutcome;
  pointName: string;
  onAccept(): void;
}

export function TermsStep({ outcome, pointName, stake, loading, onAccept, onCancel }: TermsStepProps) {
  const { formatMessage } = useIntl();
  const outcomeName = (
    <Text
      maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}
      key="outcomeName"
      style={{ color: getOutcomeColorCode(outcome.color) }}
    >
      {outcome.title}
    </Text>
  );
  return (
    <View style={styles.step} testID="prediction-terms">
      <OutcomeBadge outcome={outcome} />
      <Title ref={useReadFirst()} size="title" textAlign="center">
        {formatMessage(messages.termsTitle, { outcomeName, pointName })}
      </Title>
      {stake}
      <CoreText textAlign="center">{formatMessage(messages.termsBadge)}</CoreText>
      <CoreText textAlign="center" color="alt">
        {formatMessage(messages.termsAgreement)}
      </CoreText>
      <Button fullWidth disabled={loading} onPress={onAccept}>
        {formatMessage(messages.cast)}
      </Button>
      <Button fullWidth variant="secondary" onPress={onCancel}>
        {formatMessage(messages.cancel)}
      </Button>
    </View>
  );
}
