/*
 * Holds the GraphQL documents that fetch campaigns by id, and the current user's badges and earned
 * rewards. Each campaign gets an alias, because one field asked for with different arguments would
 * conflict in a single answer. A shared fragment keeps the aliased selections alike.
 */
import { graphql } from '#app/graphql';

/**
 * `DropRewardContents` is defined in `queries.ts`, so renaming it there breaks this document.
 */
export const DAILY_VIEW_DROP_COLLECTION_QUERY = graphql(`
  query DailyViewDropCollection($id0: ID!, $id1: ID!, $id2: ID!) {
    campaign0: dropsCampaign(id: $id0) { ...dailyViewDropCollection }
    campaign1: dropsCampaign(id: $id1) { ...dailyViewDropCollection }
    campaign2: dropsCampaign(id: $id2) { ...dailyViewDropCollection }
  }
  fragment dailyViewDropCollection on DropsCampaign {
    id
    status
    name
    brandName
    description
    detailsURL
    imageURL
    startAt
    endAt
    owner { id name }
    rewardGroups {
      id
      progressCriteria { requirementType requirements { minutesWatched subs } }
      rewards { id name thumbnailURL ...DropRewardContents }
    }
  }
`);

/**
 * Asks for `track` and `lane` but not for `progressCriteria`, so the answer cannot tell what a
 * reward requires.
 */
export const PARTNER_CAMPAIGN_SECTIONS_QUERY = graphql(`
  query PartnerCampaignSections($nightsOut0: ID!, $nightsOut1: ID!, $evolutions: ID!) {
    nightsOut0: dropsCampaign(id: $nightsOut0) { ...partnerCampaignSection }
    nightsOut1: dropsCampaign(id: $nightsOut1) { ...partnerCampaignSection }
    evolutions: dropsCampaign(id: $evolutions) { ...partnerCampaignSection }
  }
  fragment partnerCampaignSection on DropsCampaign {
    id
    status
    startAt
    rewardGroups {
      id
      name
      track
      lane
      rewards { id name thumbnailURL ...DropRewardContents }
    }
  }
`);

export const PARTNER_OWNED_BADGES_QUERY = graphql(`
  query PartnerOwnedBadges {
    currentUser { id availableBadges { id setID version title imageURL(size: QUADRUPLE) } }
  }
`);

/**
 * Reads at most 100 rewards and asks for no cursor, so a viewer with more gets the first page.
 */
export const BADGE_COLLECTION_EARNED_REWARDS_QUERY = graphql(`
  query BadgeCollectionEarnedRewards {
    currentUser {
      id
      inventory {
        earnedDropRewards(first: 100) {
          edges {
            node {
              id
              earnedAt
              campaign { id }
              item { id name thumbnailURL distributionType pool { id rewards { id name } } }
            }
          }
        }
      }
    }
  }
`);
