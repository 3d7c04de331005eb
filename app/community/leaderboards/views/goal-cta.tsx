import { useIntl } from 'react-intl';
import { defineMessages, IconButton, IconGift, IconStarHollow, IconZibs } from '#app/components';
import type { CreatorGoalContributionType } from '#app/pubsub';
import { MobileCommerceSource } from '#app/telemetry';
import { useTheatreGift, useTheatreSubscribe } from '#app/theatre-session';
import { isCheerGoal, isMonetizationGoal } from '../goals';

const labels = defineMessages({
  cheer: { id: 'CreatorGoalBanner.cheer', defaultMessage: 'Cheer' },
  gift: { id: 'CreatorGoalBanner.gift', defaultMessage: 'Gift a subscription' },
  subscribe: { id: 'CreatorGoalBanner.subscribe', defaultMessage: 'Subscribe' },
});

const ICONS = { cheer: IconZibs, gift: IconGift, subscribe: IconStarHollow };

export interface GoalActions {
  onCheer?: () => void;
  onSubscribe?: () => void;
  onGiftSub?: () => void;
}

function ActionButton({ kind, onPress }: { kind: keyof typeof ICONS; onPress: (() => void) | undefined }) {
  const { formatMessage } = useIntl();
  const Icon = ICONS[kind];
  if (!onPress) return null;
  return (
    <IconButton
      variant="secondary"
      size="small"
      icon={<Icon size={20} fillColor="textBase" />}
      accessibilityLabel={formatMessage(labels[kind])}
      onPress={onPress}
      testID={`creator-goal-banner-cta-${kind}`}
    />
  );
}

/** The one button that contributes to a goal. An action that isn't passed falls back on the theatre's. */
export function GoalCTA({
  contributionType,
  onCheer,
  onSubscribe,
  onGiftSub,
}: GoalActions & { contributionType: CreatorGoalContributionType }) {
  const { canSubscribe, isSubscribed, openSubscribePanel } = useTheatreSubscribe();
  const { canGift, openCommunityGift } = useTheatreGift();
  if (!isMonetizationGoal(contributionType)) return null;
  if (isCheerGoal(contributionType)) return <ActionButton kind="cheer" onPress={onCheer} />;
  if (isSubscribed || onGiftSub) {
    const gift = canGift ? () => openCommunityGift(MobileCommerceSource.CreatorGoalDetail) : undefined;
    return <ActionButton kind="gift" onPress={onGiftSub ?? gift} />;
  }
  const subscribe = canSubscribe ? () => openSubscribePanel() : undefined;
  return <ActionButton kind="subscribe" onPress={onSubscribe ?? subscribe} />;
}
