import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import type { ZibsLoadState } from '#app/commerce/cheermotes';
import { CoreText, defineMessages, formatWholeNumber, IconZibs, spacing } from '#app/components';
import { RetryAction } from './text-action';

const messages = defineMessages({
  loading: { id: 'ZibsBalance.loading', defaultMessage: 'Loading your Zibs balance' },
  failed: { id: 'ZibsBalance.failed', defaultMessage: 'Balance unavailable' },
  amount: {
    id: 'ZibsBalance.amount',
    defaultMessage: 'You have {balance, plural, one {# Zib} other {# Zibs}}',
  },
});

const styles = StyleSheet.create({
  slot: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0050 },
});

export function balanceSlotKind(balance: number | null, loadState: ZibsLoadState) {
  if (loadState === 'failed') return 'failed';
  if (balance !== null) return 'amount';
  return loadState === 'unknown' ? 'unknown' : 'hidden';
}

export interface BalanceSlotProps {
  balance: number | null;
  loadState: ZibsLoadState;
  onRetry(): void;
  testID?: string;
}

function BalanceNotice({
  kind,
  onRetry,
  testID,
}: Pick<BalanceSlotProps, 'onRetry' | 'testID'> & { kind: 'unknown' | 'failed' }) {
  const { formatMessage } = useIntl();
  if (kind === 'unknown') {
    return (
      <CoreText
        type="caption"
        color="alt-2"
        accessibilityLabel={formatMessage(messages.loading)}
        testID={`${testID}-unknown`}
      >
        —
      </CoreText>
    );
  }
  return (
    <View style={styles.slot} testID={`${testID}-error`}>
      <CoreText type="caption" color="alt-2">
        {formatMessage(messages.failed)}
      </CoreText>
      <RetryAction onPress={onRetry} testID={`${testID}-retry`} />
    </View>
  );
}

/** The viewer's Zibs balance, or why it isn't known. */
export function BalanceSlot({
  balance,
  loadState,
  onRetry,
  testID = 'zibs-header-balance',
}: BalanceSlotProps) {
  const intl = useIntl();
  const kind = balanceSlotKind(balance, loadState);
  if (kind === 'unknown' || kind === 'failed')
    return <BalanceNotice kind={kind} onRetry={onRetry} testID={testID} />;
  if (balance === null) return null;
  return (
    <View style={styles.slot}>
      <IconZibs size={18} fillColor="textLink" />
      <CoreText
        type="caption"
        bold
        accessibilityLabel={intl.formatMessage(messages.amount, { balance })}
        testID={testID}
      >
        {formatWholeNumber(intl, balance)}
      </CoreText>
    </View>
  );
}
