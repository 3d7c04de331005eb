/*
 * Holds the GraphQL documents for reactions and the types derived from them. The queries share
 * fragments with the cache code, so what is fetched and what is written by hand have the same
 * fields. The two mutations return only an error, so their callers must update the cache
 * themselves.
 */
import { type DocumentType, graphql } from '#app/graphql';

/**
 * Only emote assets have their fields read. Other assets come back with just __typename, which is
 * what the emote id lookup tests.
 */
export const REACTION_ASSET_METADATA_FRAGMENT = graphql(`
  fragment ReactionAssetMetadataFragment on ReactionAssetMetadata {
    type
    asset {
      __typename
      ... on Emote {
        id
        setID
        token
        assetType
        type
      }
    }
  }
`);

export const CURRENT_REACTION_BY_CONTENT_KEY_FRAGMENT = graphql(`
  fragment CurrentReactionByContentKeyFragment on CurrentReactionByContentKey {
    id
    type
    reaction {
      ...ReactionAssetMetadataFragment
    }
  }
`);

/**
 * The cache update reads and writes this fragment by name, under an id made of the type name and
 * the slug. Renaming it, or dropping id or a count field, would break that update.
 */
export const AGGREGATE_REACTIONS_BREAKDOWN_FRAGMENT = graphql(`
  fragment AggregateReactionsBreakdownByContentKeyFragment on AggregateReactionsBreakdownByContentKey {
    id
    type
    totalCount
    totalBreakdown {
      count
      reaction {
        ...ReactionAssetMetadataFragment
      }
    }
  }
`);

export const AVAILABLE_REACTIONS_QUERY = graphql(`
  query availableReactionsByContentType($contentType: ReactionsContentType!, $channelID: ID) {
    availableReactionsByContentType(contentType: $contentType, channelID: $channelID) {
      reactions {
        ...ReactionAssetMetadataFragment
      }
      error {
        code
      }
    }
  }
`);

/**
 * Takes a list of keys, but the callers here ask for one clip and read the first total.
 */
export const AGGREGATE_REACTIONS_BREAKDOWN_QUERY = graphql(`
  query aggregateReactionsBreakdownByContentKeys($contentKeys: [ReactionsContentKey!]!) {
    aggregateReactionsBreakdownByContentKeys(contentKeys: $contentKeys) {
      totals {
        ...AggregateReactionsBreakdownByContentKeyFragment
      }
      error {
        code
      }
    }
  }
`);

/**
 * The viewer's own reaction. The cache code also writes this query's result directly, so a field
 * added here has to be added to that write.
 */
export const CURRENT_REACTIONS_QUERY = graphql(`
  query currentReactionsByContentKeys($contentKeys: [ReactionsContentKey!]!) {
    currentReactionsByContentKeys(contentKeys: $contentKeys) {
      reactions {
        ...CurrentReactionByContentKeyFragment
      }
      error {
        code
      }
    }
  }
`);

export const UPDATE_REACTION_MUTATION = graphql(`
  mutation updateReactionByContentKey($input: UpdateReactionByContentKeyInput!) {
    updateReactionByContentKey(input: $input) {
      error {
        code
      }
    }
  }
`);

export const REMOVE_REACTION_MUTATION = graphql(`
  mutation removeReactionByContentKey($input: RemoveReactionByContentKeyInput!) {
    removeReactionByContentKey(input: $input) {
      error {
        code
      }
    }
  }
`);

export type Reaction = DocumentType<typeof REACTION_ASSET_METADATA_FRAGMENT>;
/**
 * The schema lets a reaction's type be null; this is the type once that is ruled out.
 */
export type ReactionType = NonNullable<Reaction['type']>;
export type ReactionAggregate = DocumentType<typeof AGGREGATE_REACTIONS_BREAKDOWN_FRAGMENT>;

/**
 * Apollo stores a result under its arguments. Reads, writes and queries all build them here, so
 * that they meet at the same entry.
 */
export const clipKeyVariables = (slug: string) => ({
  contentKeys: [{ contentID: slug, contentType: 'CLIP' as const }],
});
