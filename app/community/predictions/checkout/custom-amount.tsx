import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { Button, CoreText, defineMessages, formatWholeNumber, spacing, TextField } from '#app/components';
import type { PayloadOutcome } from '../model';
import { customAmountError, maxCustomAmount, PER_USER_MAX_CONTRIBUTION, parseAmount } from './amounts';
import { messages as stepMessages } from './steps';

const messages = defineMessages({
  field: { id: 'PredictionCustomAmount.field', defaultMessage: '{pointName} on “{title}”' },
  placeholder: { id: 'PredictionCustomAmount.placeholder', defaultMessage: 'Up to {maximum}' },
  // A button: stakes points on an outcome.
  submit: { id: 'PredictionCustomAmount.submit', defaultMessage: 'Predict' },
});

const styles = StyleSheet.create({
  entry: { gap: spacing.s0100 },
  buttons: { flexDirection: 'row', gap: spacing.s0100 },
});

interface CustomAmountEntryProps {
  outcome: PayloadOutcome;
  text: string;
  balance: number;
  /** The points that the viewer has put on this prediction so far. */
  staked: number;
  pointName: string;
  loading: boolean;
  onChangeText(text: string): void;
  onSubmit(amount: number): void;
  onCancel(): void;
}

export function CustomAmountEntry(props: CustomAmountEntryProps) {
  const { outcome, text, balance, staked, pointName, loading } = props;
  const intl = useIntl();
  const amount = parseAmount(text);
  const maximum = maxCustomAmount(balance, PER_USER_MAX_CONTRIBUTION - staked);
  // The balance can fall by this very amount before the response arrives.
  const error = loading ? '' : customAmountError(intl, amount, balance, maximum, pointName, staked);
  const canSubmit = !loading && !error && amount > 0;
  const label = intl.formatMessage(messages.field, { pointName, title: outcome.title });
  const submit = () => canSubmit && props.onSubmit(amount);
  return (
    <View style={styles.entry}>
      <CoreText bold>{label}</CoreText>
      <TextField
        accessibilityLabel={label}
        placeholder={intl.formatMessage(messages.placeholder, { maximum: formatWholeNumber(intl, maximum) })}
        autoFocus
        inputMode="numeric"
        maxLength={9}
        value={text}
        onChangeText={props.onChangeText}
        onSubmitEditing={submit}
        error={error || null}
        testID="prediction-amount"
      />
      <View style={styles.buttons}>
        <Button fullWidth variant="secondary" onPress={props.onCancel}>
          {intl.formatMessage(stepMessages.cancel)}
        </Button>
        <Button fullWidth disabled={!canSubmit} onPress={submit} testID="prediction-amount-submit">
          {intl.formatMessage(messages.submit)}
        </Button>
      </View>
    </View>
  );
}
