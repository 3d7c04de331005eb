import { useIntl } from 'react-intl';
import { CoreText, defineMessages, Layout } from '#app/components';
import { IdentitySection } from '../section';
import { BadgeImage, type DisplayBadge } from './badge-image';

const messages = defineMessages({
  heading: { id: 'SubscriberBadge.heading', defaultMessage: 'Subscriber Badge' },
  none: { id: 'SubscriberBadge.none', defaultMessage: 'You are not subscribed to this channel' },
  tier1: {
    id: 'SubscriberBadge.tier1',
    defaultMessage: '{monthCount, plural, one {Subscribed for # month} other {Subscribed for # months}}',
  },
  tier2: {
    id: 'SubscriberBadge.tier2',
    defaultMessage:
      '{monthCount, plural, one {Subscribed as Tier 2 for # month} other {Subscribed as Tier 2 for # months}}',
  },
  tier3: {
    id: 'SubscriberBadge.tier3',
    defaultMessage:
      '{monthCount, plural, one {Subscribed as Tier 3 for # month} other {Subscribed as Tier 3 for # months}}',
  },
});

interface Tenure {
  monthsSubscribed: number;
  subscriptionTier: string | null | undefined;
}

function captionOf({ monthsSubscribed, subscriptionTier }: Tenure) {
  if (monthsSubscribed <= 0) return messages.none;
  if (subscriptionTier === '2000') return messages.tier2;
  return subscriptionTier === '3000' ? messages.tier3 : messages.tier1;
}

interface SubscriberBadgeSectionProps {
  editor: Tenure;
  displayBadges: readonly DisplayBadge[];
  noneLabel: string;
  testID: string;
}

export function SubscriberBadgeSection({
  editor,
  displayBadges,
  noneLabel,
  testID,
}: SubscriberBadgeSectionProps) {
  const { formatMessage } = useIntl();
  const ofSet = (set: string) => displayBadges.find(({ setID }) => setID === set);
  const badge = ofSet('founder') ?? ofSet('subscriber');
  return (
    <IdentitySection heading={formatMessage(messages.heading)} testID={`${testID}-subscriber-badge-section`}>
      <Layout flexDirection="row" alignItems="center" gap="s0150">
        <Layout minWidth={40} alignItems="center" testID={`${testID}-subscriber-badge`}>
          {badge ? <BadgeImage badge={badge} size={24} /> : <CoreText type="caption">{noneLabel}</CoreText>}
        </Layout>
        <Layout flexShrink={1}>
          <CoreText type="caption" color="alt-2">
            {formatMessage(captionOf(editor), { monthCount: editor.monthsSubscribed })}
          </CoreText>
        </Layout>
      </Layout>
    </IdentitySection>
  );
}
