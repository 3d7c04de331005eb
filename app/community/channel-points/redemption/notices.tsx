import { useIntl } from 'react-intl';
import { CoreText, defineMessages } from '#app/components';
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

/** How much the viewer lacks; nothing if the balance suffices or is unknown. */
export function Shortfall({ currency, cost, balance, pointsName }: ShortfallProps) {
  const { formatMessage } = useIntl();
  if (balance === null || balance >= cost) return null;
  return (
    <CoreText type="caption" color="error" textAlign="center" testID="reward-shortfall">
      {formatMessage(messages[currency], { missing: cost - balance, pointsName })}
    </CoreText>
  );
}
