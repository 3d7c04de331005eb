import { useIntl } from 'react-intl';
import { defineMessages, Pill } from '#app/components';

const messages = defineMessages({
  POOL: { id: 'RewardTypePill.pool', defaultMessage: 'Mystery Badge' },
  BADGE: { id: 'RewardTypePill.badge', defaultMessage: 'Badge' },
  EMOTE: { id: 'RewardTypePill.emote', defaultMessage: 'Emote' },
  DIRECT_ENTITLEMENT: { id: 'RewardTypePill.inGame', defaultMessage: 'In-Game Item' },
  CODE: { id: 'RewardTypePill.code', defaultMessage: 'Code' },
});
const LABELS = new Map(Object.entries(messages));

interface RewardTypePillProps {
  distributionType: string | null | undefined;
  testID?: string;
}

/** Names the kind of a reward. Renders nothing for an unknown kind. */
export function RewardTypePill({ distributionType, testID }: RewardTypePillProps) {
  const { formatMessage } = useIntl();
  const label = LABELS.get(distributionType ?? '');
  return label ? <Pill type="brand" label={formatMessage(label)} transform="none" testID={testID} /> : null;
}
