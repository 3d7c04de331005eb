import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { GetZibsButton, useOpenZibsStore } from '#app/commerce/zibs';
import { CoreText, defineMessages, spacing } from '#app/components';
import { MobileCommerceSource } from '#app/telemetry';
import { useChannel } from '#app/theatre-session';
import { type Currency, RewardCenterErrorMessage } from '../reward-center';
import { getRequirementsChangedNotice } from '../texts';

const messages = defineMessages({
  points: { id: 'RewardShortfall.points', defaultMessage: 'You need {missing, number} more {pointsName}' },
  zibs: {
    id: 'RewardShortfall.zibs',
    defaultMessage: 'You need {missing, plural, one {# more Zib} other {# more Zibs}}',
  },
});

const styles = StyleSheet.create({ shortfall: { alignItems: 'center', gap: spacing.s0100 } });

/** Says that the broadcaster has changed the reward. Its link accepts the new terms. */
export function RequirementsChangedNotice({ onAccept }: { onAccept(): void }) {
  const { message, retry } = getRequirementsChangedNotice(useIntl(), useChannel().displayName);
  return (
    <RewardCenterErrorMessage
      message={message}
      retryLinkText={retry.linkText}
      onTryAgain={onAccept}
      testID="reward-requirements-changed"
    />
  );
}

interface ShortfallProps {
  currency: Currency;
  cost: number;
  balance: number | null;
  pointsName: string;
}

/** How much the viewer lacks, with the way to more Zibs. Nothing if the balance suffices or is unknown. */
export function Shortfall({ currency, cost, balance, pointsName }: ShortfallProps) {
  const { formatMessage } = useIntl();
  const openStore = useOpenZibsStore();
  if (balance === null || balance >= cost) return null;
  return (
    <View style={styles.shortfall}>
      <CoreText type="caption" color="error" textAlign="center" testID="reward-shortfall">
        {formatMessage(messages[currency], { missing: cost - balance, pointsName })}
      </CoreText>
      {currency === 'zibs' && openStore && (
        <GetZibsButton
          variant="secondary"
          onPress={() => openStore({ source: MobileCommerceSource.Theatre })}
          testID="reward-get-zibs"
        />
      )}
    </View>
  );
}
