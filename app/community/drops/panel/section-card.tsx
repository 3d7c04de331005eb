import { type IntlShape, useIntl } from 'react-intl';
import { View } from 'react-native';
import { Button, CoreText, defineMessages, Layout, Pill } from '#app/components';
import {
  type CampaignCard,
  type CampaignCardKind,
  chooseDropAction,
  type DropAction,
  dropActionLabel,
  formatWatchTitle,
  getExpiryCountdownDays,
  nimboRewardsSubtitle,
  type RewardTier,
} from '../model';
import { CardFrame, CardHeading, DropsProgressBar, RewardImage } from '../views';
import { isTierComplete, progressLabel } from './progress-label';
import { ClaimedTierRow, RewardRow } from './reward-rows';

const REQUIREMENT_TYPES = { watch: 'WATCH', subs: 'SUB', nimbo: 'NIMBO' } as const;

const messages = defineMessages({
  watch: { id: 'DropsPanel.watchSubtitle', defaultMessage: 'Get rewards by watching' },
  subs: { id: 'DropsPanel.subsSubtitle', defaultMessage: 'Get rewards by subscribing or gifting' },
  subsTier: {
    id: 'DropsPanel.subsTier',
    defaultMessage: '{count, plural, one {Buy or Gift # Sub} other {Buy or Gift # Subs}}',
  },
  nimboTier: {
    id: 'DropsPanel.nimboTier',
    defaultMessage: '{count, plural, one {# Nimbo Membership} other {# Nimbo Memberships}}',
  },
  endsIn: {
    id: 'DropsPanel.endsIn',
    defaultMessage: '{days, plural, one {Ends in # day} other {Ends in # days}}',
  },
  needsLink: {
    id: 'DropsPanel.needsLink',
    defaultMessage: 'This reward needs a connected game account.',
  },
  claimed: { id: 'DropsPanel.claimed', defaultMessage: 'Claimed' },
});

export interface DropsViewer {
  isSubscribed: boolean;
  canSubscribe: boolean;
  canGift: boolean;
  hasNimbo: boolean;
  nimboFreeTrialDays: number | null | undefined;
}

function tierTitle(intl: IntlShape, kind: CampaignCardKind, count: number): string {
  if (kind === 'watch') return formatWatchTitle(count, intl);
  return intl.formatMessage(kind === 'subs' ? messages.subsTier : messages.nimboTier, { count });
}

interface SectionCardProps {
  card: CampaignCard;
  viewer: DropsViewer;
  now: number;
  onAction(action: DropAction, rewardGroupID: string): void;
}

function OpenTier({
  tier,
  card: { kind },
  viewer,
  onAction,
}: Omit<SectionCardProps, 'now'> & { tier: RewardTier }) {
  const intl = useIntl();
  const title = tierTitle(intl, kind, tier.required);
  const complete = isTierComplete(tier);
  // One purchase counts towards every tier, so only the next one offers it.
  const isNext = tier.isCurrent && !complete;
  const action =
    (tier.isClaimable || isNext) &&
    chooseDropAction({
      ...viewer,
      isLoggedIn: true,
      hasFreeTrial: Boolean(viewer.nimboFreeTrialDays),
      requirementType: REQUIREMENT_TYPES[kind],
      isClaimable: tier.isClaimable,
      accountLinkURL: tier.accountLinkURL,
    });
  const testID = `drops-tier-${tier.id}`;
  return (
    <Layout gap="s0100" testID={testID}>
      {tier.rewards.map((reward) => (
        <RewardRow key={reward.id} reward={reward} />
      ))}
      <Layout gap="s0050">
        <Layout flexDirection="row" justifyContent="space-between" gap="s0100">
          <CoreText type="caption" bold>
            {title}
          </CoreText>
          <CoreText type="caption" color={complete ? 'success' : 'alt-2'} tabularNums>
            {progressLabel(intl, tier, kind)}
          </CoreText>
        </Layout>
        <DropsProgressBar
          value={complete ? 100 : (tier.current / tier.required) * 100}
          complete={complete}
          accessibilityLabel={title}
        />
        {tier.accountLinkURL && (
          <CoreText type="caption" color="alt-2">
            {intl.formatMessage(messages.needsLink)}
          </CoreText>
        )}
      </Layout>
      {action && (
        <Button fullWidth onPress={() => onAction(action, tier.id)} testID={`${testID}-action`}>
          {dropActionLabel(intl, action)}
        </Button>
      )}
    </Layout>
  );
}

/** A campaign's tiers for one kind of requirement: the open ones with their progress, then the claimed ones. */
export function SectionCard({ now, ...props }: SectionCardProps) {
  const intl = useIntl();
  const { card, viewer } = props;
  const subtitle =
    card.kind === 'nimbo'
      ? nimboRewardsSubtitle(viewer.hasNimbo, viewer.nimboFreeTrialDays, intl)
      : intl.formatMessage(messages[card.kind]);
  const days = getExpiryCountdownDays(card.endAt, now);
  const claimed = card.tiers.filter(({ claimState }) => claimState === 'claimed');
  const art = card.representativeReward && { name: '', imageURL: card.representativeReward.iconURL };
  return (
    <CardFrame testID={`drops-card-${card.id}`}>
      <CardHeading
        title={card.displayName || subtitle}
        subtitle={card.displayName && subtitle}
        icon={art && <RewardImage reward={art} size={24} />}
      >
        {days !== null && (
          <View>
            <Pill type="warning" transform="none" label={intl.formatMessage(messages.endsIn, { days })} />
          </View>
        )}
      </CardHeading>
      {card.tiers.map((tier) => !claimed.includes(tier) && <OpenTier key={tier.id} tier={tier} {...props} />)}
      {claimed.length > 0 && (
        <Layout gap="s0100">
          <CoreText type="caption" bold color="alt-2">
            {intl.formatMessage(messages.claimed)}
          </CoreText>
          {claimed.flatMap((tier) =>
            tier.rewards.map((reward) => (
              <ClaimedTierRow
                key={`${tier.id}-${reward.id}`}
                reward={reward}
                testID={`drops-claimed-${reward.id}`}
              />
            )),
          )}
        </Layout>
      )}
    </CardFrame>
  );
}
