/*
 * Holds the GraphQL queries behind the tags and one fetch function for each. All four functions
 * share the same request options and strip the response down to the part that the builders take,
 * with an empty list or null where data is absent. A failed request rejects instead, which lets
 * the loaders tell "no indicator" from "not loaded". The exported types follow from the functions,
 * so a changed selection shows up in the builders' types.
 */
import type { ApolloClient } from '@apollo/client';
import { graphql } from '#app/graphql';

const BULK_ALL_ACTIVE_ZELVANE_STATUSES_QUERY = graphql(`
  query BulkAllActiveZelvaneStatuses($channelIDs: [ID!]!) {
    allActiveZelvaneStatuses(channelIDs: $channelIDs) {
      id
      ...ActiveZelvaneStatusFields
    }
  }
  fragment ActiveZelvaneStatusFields on ActiveZelvaneStatus {
    id
    channel {
      id
    }
    level
    zelvaneType
    isAllTimeHighTrain
    isSharedTrain
  }
`);

/**
 * The celebration's type name is selected because it says which occasion it is; no other field
 * carries that.
 */
const BULK_ACTIVE_STREAM_EVENT_CELEBRATIONS_QUERY = graphql(`
  query BulkActiveStreamEventCelebrations($channelIDs: [ID!]!) {
    users(ids: $channelIDs) {
      id
      channel {
        id
        activeStreamEventCelebration {
          __typename
          id
        }
      }
    }
  }
`);

const CHANNEL_DROP_CAMPAIGNS_QUERY = graphql(`
  query CreatorBadgeDropIndicator($channelID: ID!) {
    channelDropCampaigns(channelID: $channelID, isUserAgnostic: true) {
      ...CreatorBadgeDropCampaignFields
    }
  }
  fragment CreatorBadgeDropCampaignFields on DropsCampaign {
    id
    brandName
    status
    startAt
    endAt
  }
`);

/**
 * Asks for the end time alone, from which the remaining hours are worked out.
 */
const CREATOR_LED_PROMO_STATUS_QUERY = graphql(`
  query CreatorLedPromoStatus($channelID: ID!) {
    user(id: $channelID) {
      id
      channel {
        id
        creatorPromotion {
          currentActivation {
            ...CreatorLedPromoActivationFields
          }
        }
      }
    }
  }
  fragment CreatorLedPromoActivationFields on CreatorPromotionActivation {
    endsAt
  }
`);

/** Request options that turn deduplication off, so that a reset never receives the response to an earlier request. */
const FRESH = {
  fetchPolicy: 'no-cache',
  errorPolicy: 'none',
  context: { queryDeduplication: false },
} as const;

/**
 * Takes many channels at once. Each status names its channel, so the result needn't follow the
 * order or the length of `channelIDs`.
 */
export async function fetchBulkActiveZelvaneStatuses(client: ApolloClient, channelIDs: string[]) {
  const query = BULK_ALL_ACTIVE_ZELVANE_STATUSES_QUERY;
  const { data } = await client.query({ ...FRESH, query, variables: { channelIDs } });
  return data?.allActiveZelvaneStatuses ?? [];
}

export async function fetchBulkActiveStreamEventCelebrations(client: ApolloClient, channelIDs: string[]) {
  const query = BULK_ACTIVE_STREAM_EVENT_CELEBRATIONS_QUERY;
  const { data } = await client.query({ ...FRESH, query, variables: { channelIDs } });
  return data?.users ?? [];
}

/**
 * Covers a single channel, so a page of 30 channels means up to 30 requests; the loaders share
 * these answers between stores for that reason.
 */
export async function fetchChannelDropCampaigns(client: ApolloClient, channelID: string) {
  const query = CHANNEL_DROP_CAMPAIGNS_QUERY;
  const { data } = await client.query({ ...FRESH, query, variables: { channelID } });
  return data?.channelDropCampaigns ?? [];
}

/**
 * Gives null when the user, the channel, the promotion or its current activation is absent, so
 * callers have one empty case to handle.
 */
export async function fetchCreatorLedPromoStatus(client: ApolloClient, channelID: string) {
  const query = CREATOR_LED_PROMO_STATUS_QUERY;
  const { data } = await client.query({ ...FRESH, query, variables: { channelID } });
  return data?.user?.channel?.creatorPromotion?.currentActivation ?? null;
}

export type ZelvaneStatuses = Awaited<ReturnType<typeof fetchBulkActiveZelvaneStatuses>>;
export type CelebratingUsers = Awaited<ReturnType<typeof fetchBulkActiveStreamEventCelebrations>>;
export type DropCampaigns = Awaited<ReturnType<typeof fetchChannelDropCampaigns>>;
export type PromoActivation = Awaited<ReturnType<typeof fetchCreatorLedPromoStatus>>;
