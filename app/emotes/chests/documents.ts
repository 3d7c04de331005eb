/*
 * Defines the GraphQL operations for reading a season and for opening and sharing chests. The
 * fragment's selection also shapes the `LegendarySeason` type, so a field removed there is lost to
 * the code that builds collections.
 */
import { type DocumentType, graphql } from '#app/graphql';

const LEGENDARY_SEASON_FRAGMENT = graphql(`
  fragment LegendarySeason on LegendaryEmoteSeason {
    id
    campaign {
      id
      name
      imageURL
    }
    emotePool {
      tier
      isOwned
      emote {
        id
        token
      }
    }
    userProgress {
      chestInventory {
        chestType
        unopenedCount
      }
    }
  }
`);

export const LEGENDARY_EMOTE_COLLECTION_QUERY = graphql(`
  query LegendaryEmoteCollection($channelID: ID) {
    legendaryEmoteSeason(channelID: $channelID) {
      ...LegendarySeason
    }
  }
`);

export type LegendarySeason = DocumentType<typeof LEGENDARY_SEASON_FRAGMENT>;

/**
 * The reply selects no emotes: the results that `buildClaimedEmoteSummary` takes have the shape of
 * a pubsub event. A refusal can arrive as `error` within the data, so a reply alone doesn't mean
 * success.
 */
export const OPEN_CHESTS_MUTATION = graphql(`
  mutation OpenChests($input: OpenChestsInput!) {
    openChests(input: $input) {
      txnID
      error {
        code
        message
      }
    }
  }
`);

export const SHARE_CHEST_OPEN_RESULTS_MUTATION = graphql(`
  mutation ShareChestOpenResults($input: ShareChestOpenResultsInput!) {
    shareChestOpenResults(input: $input) {
      error {
        code
      }
    }
  }
`);
