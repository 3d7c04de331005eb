import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, formatDuration } from '#app/components';
import { noop } from '#app/platform';
import type { OutOfStockKind } from '../model';
import { getOutOfStockKindMessage } from '../texts';
import { SpendPointsButton, type SpendPointsButtonProps } from './spend-button';

const styles = StyleSheet.create({
  column: { width: '100%', alignItems: 'center' },
  message: { alignItems: 'center', gap: 4, paddingBottom: 8 },
});

interface RewardUnavailableButtonProps
  extends Pick<SpendPointsButtonProps, 'cost' | 'balance' | 'currency' | 'pointsImageURL' | 'testID'> {
  kind?: OutOfStockKind;
  /** Replaces the text of `kind`. */
  message?: string;
  cooldownSecondsRemaining?: number;
  buttonText: string;
}

/** Why a reward can't be redeemed now, above its disabled button. The caller runs the cooldown's timer. */
export function RewardUnavailableButton({
  kind = 'generic',
  message,
  cooldownSecondsRemaining = 0,
  buttonText,
  testID = 'points-redeem-unavailable',
  ...price
}: RewardUnavailableButtonProps) {
  const intl = useIntl();
  return (
    <View style={styles.column} testID={testID}>
      <View style={styles.message}>
        <CoreText textAlign="center" testID={`${testID}-message`}>
          {message ?? getOutOfStockKindMessage(intl, kind)}
        </CoreText>
        {kind === 'cooldown' && cooldownSecondsRemaining > 0 && (
          <CoreText bold tabularNums textAlign="center" testID="points-redeem-cooldown">
            {formatDuration(intl, cooldownSecondsRemaining)}
          </CoreText>
        )}
      </View>
      <SpendPointsButton
        {...price}
        text={buttonText}
        disabled
        onPress={noop}
        testID="points-redeem-confirm-button"
      />
    </View>
  );
}
