import { createNamedContext } from '#web/platform';

interface Sponsored {
  sponsorName: string;
}

/** What a sponsor pays toward subscriptions in the channel that is shown. */
export interface CommerceCampaign {
  subsidizedSubscriptions?: Sponsored;
  giftSubMatch?: Sponsored;
}

export const { Context: CommerceCampaignContext } = createNamedContext<CommerceCampaign>(
  'CommerceCampaignContext',
  {},
);
