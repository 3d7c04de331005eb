import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { Button, CoreText, defineMessages, formatWholeNumber } from '#app/components';
import { isAffordable } from '../model';
import { type Currency, CurrencyIcon, costLabel } from './currency-icon';

const messages = defineMessages({
  points: {
    id: 'SpendPointsButton.points',
    defaultMessage: '{text} {cost, plural, one {# point} other {# points}}',
  },
  zibs: { id: 'SpendPointsButton.zibs', defaultMessage: '{text} {cost, plural, one {# Zib} other {# Zibs}}' },
  short: { id: 'SpendPointsButton.short', defaultMessage: 'Costs more than your balance' },
});

const styles = StyleSheet.create({ cost: { flexDirection: 'row', alignItems: 'center', gap: 4 } });

export interface SpendPointsButtonProps {
  cost: number;
  /** The viewer's balance. Screen readers hear if it is too low; the caller decides whether to disable the button. */
  balance: number | null;
  /** The button's text; empty to show only the cost. */
  text: string;
  currency?: Currency;
  pointsImageURL?: string | null;
  disabled?: boolean;
  onPress(): void;
  testID?: string;
}

/** The primary action of a reward sheet, with its cost. */
export function SpendPointsButton(props: SpendPointsButtonProps) {
  const { cost, balance, text, currency = 'points', pointsImageURL, disabled, onPress, testID } = props;
  const intl = useIntl();
  const color = disabled ? 'textButtonDisabled' : 'buttonPrimaryTextColor';
  return (
    <Button
      fullWidth
      size="large"
      iconGap={text ? undefined : 0}
      disabled={disabled}
      onPress={() => onPress()}
      accessibilityLabel={
        text ? intl.formatMessage(messages[currency], { text, cost }) : costLabel(intl, currency, cost)
      }
      accessibilityHint={isAffordable(balance, cost) ? undefined : intl.formatMessage(messages.short)}
      trailing={
        <View style={styles.cost}>
          <CurrencyIcon currency={currency} pointsImageURL={pointsImageURL} size={16} fillColor={color} />
          <CoreText bold colorOverride={color}>
            {formatWholeNumber(intl, cost)}
          </CoreText>
        </View>
      }
      testID={testID}
    >
      {text && `${text} `}
    </Button>
  );
}
