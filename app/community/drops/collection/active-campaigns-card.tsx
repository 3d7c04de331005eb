import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import { IdentitySection } from '#app/emotes/identity';
import { usePlatformOrNull } from '#app/platform';
import { buildPartnerCollection, isPartnerBadgeCollectionEnabled } from '../model';
import { BadgeCollectionCard } from './collection-card';
import { usePartnerBadgeCollection } from './use-badge-collection';
import { usePartnerCollectionArt } from './use-collection-art';

const TEST_ID = 'active-campaigns-card';

const messages = defineMessages({
  heading: { id: 'ActiveCampaigns.heading', defaultMessage: 'Active Campaigns' },
});

function ActiveCampaigns({ userId, now }: { userId: string | undefined; now: number }) {
  const intl = useIntl();
  const { loading, hasLiveCampaign, ...art } = usePartnerCollectionArt(now);
  const earned = usePartnerBadgeCollection(userId, art.badges);
  if (loading || earned.loading || !hasLiveCampaign) return null;
  const collection = buildPartnerCollection(intl, { ...art, earnedBadgeIDs: earned.earnedBadgeIDs });
  return (
    <IdentitySection heading={intl.formatMessage(messages.heading)} testID={TEST_ID}>
      <BadgeCollectionCard collection={collection} testID={`${TEST_ID}-collection`} />
    </IdentitySection>
  );
}

/** The badge collection of the partner campaign, while one is live. Sends no request with its flag off. */
export function ActiveCampaignsCard({ now }: { now: number }) {
  const platform = usePlatformOrNull();
  const userId = platform?.session.userId ?? undefined;
  if (!isPartnerBadgeCollectionEnabled(platform?.flags, userId)) return null;
  return <ActiveCampaigns userId={userId} now={now} />;
}
