import { useIntl } from 'react-intl';
import {
  formatCommerceIndicatorLabel,
  getCommerceIndicatorIcon,
  useCommerceIndicator,
} from '../../../indicators';
import { CHIP_ICON_SIZE, IndicatorChip } from './indicator-chip';

/** A channel's commerce tag from the tab's store, or nothing. */
export function FollowingChannelCommerceIndicatorTag({
  channelID,
  testID,
}: {
  channelID: string | undefined;
  testID?: string;
}) {
  const intl = useIntl();
  const indicator = useCommerceIndicator(channelID);
  if (!indicator) return null;
  const Icon = getCommerceIndicatorIcon(indicator);
  return (
    <IndicatorChip
      icon={<Icon size={CHIP_ICON_SIZE} />}
      label={formatCommerceIndicatorLabel(intl, indicator)}
      testID={testID}
    />
  );
}
