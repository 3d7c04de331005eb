import { useIntl } from 'react-intl';
import { Button, defineMessages } from '#app/components';
import { type DropsCampaign, dropActionLabel, getVisibleLeaderboardReward, groupsOf } from '../model';
import { CardFrame, CardHeading } from '../views';
import { RewardRow } from './reward-rows';

const messages = defineMessages({
  title: { id: 'DropsPanel.topSupporterTitle', defaultMessage: 'Top Supporter Rewards' },
  subtitle: {
    id: 'DropsPanel.topSupporterSubtitle',
    defaultMessage: '{count, plural, one {Be the top Gifter to unlock} other {Be a top # Gifter to unlock}}',
  },
});

export function TopSupporterCard({
  campaigns,
  onGift,
}: {
  campaigns: readonly DropsCampaign[];
  /** Missing where the channel sells no gifts. */
  onGift?(): void;
}) {
  const intl = useIntl();
  const rows = campaigns.flatMap((campaign) =>
    groupsOf(campaign).flatMap((group) => {
      const visible = getVisibleLeaderboardReward(group);
      return visible ? { key: group.id, campaign, ...visible } : [];
    }),
  );
  return (
    <CardFrame testID="drops-top-supporters">
      <CardHeading title={intl.formatMessage(messages.title)} />
      {rows.map(({ key, campaign, reward, maxWinners }) => (
        <RewardRow
          key={key}
          reward={{
            name: reward.name ?? campaign.name ?? '',
            iconURL: reward.thumbnailURL || campaign.imageURL,
            distributionType: reward.distributionType,
          }}
          caption={intl.formatMessage(messages.subtitle, { count: maxWinners })}
        />
      ))}
      {onGift && (
        <Button fullWidth variant="secondary" onPress={() => onGift()} testID="drops-top-supporters-gift">
          {dropActionLabel(intl, { kind: 'gift' })}
        </Button>
      )}
    </CardFrame>
  );
}
