import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, defineMessages, formatCompactNumberFloor, formatWholeNumber } from '#app/components';
import { type Currency, CurrencyIcon } from './currency-icon';

const messages = defineMessages({
  // Followed by the icon and the number of the points.
  points: { id: 'BalanceFooter.points', defaultMessage: 'Your {pointsName}' },
  pointsLabel: { id: 'BalanceFooter.pointsLabel', defaultMessage: 'Your {pointsName}, {balance}' },
  zibs: { id: 'BalanceFooter.zibs', defaultMessage: 'Zibs balance' },
  zibsLabel: {
    id: 'BalanceFooter.zibsLabel',
    defaultMessage: '{balance, plural, one {Zibs balance, # Zib} other {Zibs balance, # Zibs}}',
  },
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 4 },
});

/** The viewer's points in a channel, as a sheet shows them. */
export interface PointsWallet {
  balance: number | null;
  pointsName: string;
  pointsImageURL: string | null;
}

interface BalanceFooterProps {
  /** The viewer's points. While they load this is null, and nothing renders. */
  balance: number | null;
  pointsName: string;
  currency?: Currency;
  pointsImageURL?: string | null;
  testID?: string;
}

export function BalanceFooter(props: BalanceFooterProps) {
  const { balance, pointsName, currency = 'points', pointsImageURL, testID } = props;
  const intl = useIntl();
  if (balance === null) return null;
  const isZibs = currency === 'zibs';
  const amount = isZibs ? formatCompactNumberFloor(intl, balance) : formatWholeNumber(intl, balance);
  const label = isZibs
    ? intl.formatMessage(messages.zibsLabel, { balance })
    : intl.formatMessage(messages.pointsLabel, { pointsName, balance: amount });
  return (
    <View style={styles.row} accessible role="group" accessibilityLabel={label} testID={testID}>
      <CoreText type="caption" color="alt-2" bold>
        {intl.formatMessage(isZibs ? messages.zibs : messages.points, { pointsName })}
      </CoreText>
      <CurrencyIcon
        currency={currency}
        pointsImageURL={pointsImageURL}
        size={14}
        fillColor={isZibs ? 'textAlt2' : undefined}
      />
      <CoreText type="caption" color="alt-2" bold>
        {amount}
      </CoreText>
    </View>
  );
}
