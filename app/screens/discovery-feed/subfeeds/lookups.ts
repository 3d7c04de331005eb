import { graphql } from '#app/graphql';

// The feed opens by chip only, so nothing sends these yet. They resolve a link's slug or id to a subfeed.

export const MWEB_SUBFEED_CATEGORY_SLUG_QUERY = graphql(`
  query MwebSubfeedCategorySlugQuery($slug: String!) {
    game(slug: $slug) {
      id
    }
  }
`);

export const MWEB_SUBFEED_COLLECTION_SLUG_QUERY = graphql(`
  query MwebSubfeedCollectionSlugQuery($slug: String!) {
    browsableCollection(input: { slug: $slug }) {
      id
    }
  }
`);

export const MWEB_SUBFEED_BY_ID_QUERY = graphql(`
  query MwebSubfeedByIdQuery($input: SubfeedInput!) {
    subfeed(input: $input) {
      id
      name
      feedLocation
      locationAttributes {
        categoryIDAllowlist
        collectionIDAllowlist
      }
    }
  }
`);
