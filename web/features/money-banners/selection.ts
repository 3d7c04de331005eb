import { useQuery } from '@apollo/client/react';
import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { type DocumentType, graphql } from '#app/graphql';
import { pageStore } from '#web/platform';
import {
  type CampaignStatus,
  type CampaignStatuses,
  MoneyBannerEnrollmentStatus,
  readExtendedDismissals,
  saveMoneyBannerStatuses,
  UNENROLLED,
} from './statuses';

const DEFAULT_PRIORITY = 100;

const CAMPAIGNS_QUERY = graphql(`
  query UserNotificationCampaigns($args: UserNotificationCampaignsInput!) {
    userNotificationCampaigns(args: $args) {
      id
      pages
      displayType
      priority
      metadata {
        key
        value
      }
    }
  }
`);

type Campaigns = NonNullable<DocumentType<typeof CAMPAIGNS_QUERY>['userNotificationCampaigns']>;

export interface MoneyBannerConfig {
  title?: ReactNode;
  message?: ReactNode;
  /** An element to show in place of the whole banner. */
  overrideBannerDesign?: ReactNode;
  callToActionMessage?: string;
  callToActionOnClick?(): void;
  secondaryActionMessage?: string;
  secondaryActionIsDismiss?: boolean;
  secondaryActionOnClick?(): void;
  isDismissable?: boolean;
  /** A hook that says whether the banner applies to this viewer. */
  validationHook?(): boolean;
  /** The least time that a dismissal lasts, in milliseconds. */
  dismissOverrideDuration?: number;
  excludeLeftIcon?: boolean;
  leftIconGraphic?: ReactNode;
  centerContent?: boolean;
}

export interface ChosenMoneyBanner extends MoneyBannerConfig {
  campaignID: string;
  location: string;
  position: string;
  /** Null when the statuses came from storage. */
  metaData: ReadonlyMap<string, string> | null;
}

function statusesOf(campaignIDs: readonly string[], campaigns: Campaigns): CampaignStatuses {
  function statusOf(id: string): CampaignStatus {
    const campaign = campaigns.find((listed) => listed.id === id);
    if (!campaign) return UNENROLLED;
    const { pages: page, displayType: position, priority } = campaign;
    return { status: MoneyBannerEnrollmentStatus.ENROLLED, page, position, priority };
  }
  return Object.fromEntries(campaignIDs.map((id) => [id, statusOf(id)]));
}

function withExtendedDismissals(statuses: CampaignStatuses): CampaignStatuses {
  const dismissedIDs = Object.keys(readExtendedDismissals() ?? {});
  return { ...statuses, ...Object.fromEntries(dismissedIDs.map((id) => [id, UNENROLLED])) };
}

/**
 * The banner to show at a location and position, or null. Pass the result of `reconcileMoneyBannerStatuses` as
 * `storedStatuses`, and pass it again after a dismissal; without it the service is asked.
 */
export function useMoneyBannerSelection(
  location: string,
  position: string,
  campaignIDs: readonly string[],
  configs: Readonly<Record<string, MoneyBannerConfig>>,
  storedStatuses?: CampaignStatuses | null,
): ChosenMoneyBanner | null {
  const skip = Boolean(storedStatuses) || campaignIDs.length === 0;
  const { data, loading } = useQuery(CAMPAIGNS_QUERY, {
    variables: { args: { platform: 'WEB' } },
    // Storage is the cache: a response in the client's could predate a dismissal.
    fetchPolicy: 'no-cache',
    skip,
  });
  const campaigns = skip || loading ? null : data?.userNotificationCampaigns;
  const known = storedStatuses ?? (campaigns && statusesOf(campaignIDs, campaigns));
  const statuses = known && campaignIDs.length > 0 ? withExtendedDismissals(known) : null;

  // Once for each response: saving on every render would undo a dismissal.
  const save = useEffectEvent(() => {
    // A visitor is enrolled in nothing; saved, that would hide every banner for a day after the sign-in.
    if (statuses && pageStore.getState().currentUser) saveMoneyBannerStatuses(statuses);
  });
  useEffect(() => {
    if (campaigns) save();
  }, [campaigns]);

  const [winner] = Object.entries(statuses ?? {})
    .filter(
      ([id, status]) =>
        status.page?.includes(location) && status.position === position && Object.hasOwn(configs, id),
    )
    .sort(([, a], [, b]) => (a.priority ?? DEFAULT_PRIORITY) - (b.priority ?? DEFAULT_PRIORITY));
  if (!winner) return null;

  const [campaignID] = winner;
  const metadata = campaigns?.find(({ id }) => id === campaignID)?.metadata;
  const metaData = metadata ? new Map(metadata.map(({ key, value }) => [key, value])) : null;
  return { ...configs[campaignID], campaignID, location, position, metaData };
}
