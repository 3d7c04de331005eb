import { type DocumentType, graphql } from '#app/graphql';
import { isRecord } from '#app/platform';
import type { Campaign } from '#app/pubsub';
import { createViewerStorageKey } from '#app/storage';

export interface PromotionPayload {
  campaign: Campaign;
  channelID: string;
}

export const SUBSIDIZED_SUBSCRIPTIONS_QUERY = graphql(`
  query SubsidizedSubscriptions($channelID: ID!) {
    channel(id: $channelID) {
      id
      sponsorships {
        subsidizedSubscriptions {
          activationProgression
        }
      }
    }
  }
`);

export const channelHasSubsidizedSubscriptions = (
  data: DocumentType<typeof SUBSIDIZED_SUBSCRIPTIONS_QUERY> | undefined,
): boolean => !!data?.channel?.sponsorships?.subsidizedSubscriptions;

export const isSubscriptionCampaign = ({ campaignType }: Campaign): boolean =>
  campaignType === 'promtide_subs';

export const promotionHighlightID = ({ campaignType, startDate }: Campaign): string =>
  `promotion-${campaignType}-${startDate}`;

/** The campaigns that the viewer never wants to see again, by highlight id. */
export const PROMOTION_DISMISSAL_KEY = createViewerStorageKey<Record<string, boolean>>(
  'promotionDismissals',
  {},
  isRecord,
);

export const isPromotionPermanentlyDismissed = (
  dismissals: Record<string, boolean>,
  campaign: Campaign,
): boolean => dismissals[promotionHighlightID(campaign)] === true;
