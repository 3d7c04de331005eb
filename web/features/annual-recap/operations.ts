/*
 * Declares the recap's GraphQL documents, one query and two fragments, without sending anything.
 */
import { graphql } from '#app/graphql';

/** The viewer, for the recap's top navigation. */
export const RECAP_USER_QUERY = graphql(`
  query RecapTopNav_RecapUser {
    currentUser {
      id
      displayName
      profileImageURL(width: 300)
      login
    }
  }
`);

/**
 * Takes effect only where a query spreads it on a `ViewerRecap2024`.
 */
export const minimalViewerAnnualRecap2024 = graphql(`
  fragment minimalViewerAnnualRecap2024 on ViewerRecap2024 {
    id
  }
`);

export const minimalCreatorAnnualRecap2024 = graphql(`
  fragment minimalCreatorAnnualRecap2024 on CreatorRecap2024 {
    id
  }
`);
