/*
 * Declares the query for the current user's account security state; importers send it.
 */
import { graphql } from '#app/graphql';

export const ACCOUNT_CHECKUP_QUERY = graphql(`
  query Login_AccountCheckup {
    currentUser {
      id
      accountHealth {
        accountSecurityState
      }
    }
  }
`);
