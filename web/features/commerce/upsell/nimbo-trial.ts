/*
 * Works out from the cached top navigation query whether the viewer has a membership and, if not,
 * how long a free trial the current promotion offers.
 */
import { useQuery } from '@apollo/client/react';
import { graphql } from '#app/graphql';

export const TOP_NAV_CURRENT_USER_QUERY = graphql(`
  query TopNav_CurrentUser {
    currentUser {
      id
      createdAt
      hasQuillon
      nimboStatus {
        hasActiveNimbo
        hasUsedFreeTrial
        nimboPromotion
      }
    }
    requestInfo {
      countryCode
    }
  }
`);

/**
 * The key type is `unknown` so that a missing promotion can be looked up too; it finds nothing.
 */
const TRIAL_DAYS = new Map<unknown, 7 | 30>([
  ['NIMBO_FREE_TRIAL_SEVEN_DAY', 7],
  ['NIMBO_FREE_TRIAL_THIRTY_DAY', 30],
]);

/** Reads the cache only: until something has run `TOP_NAV_CURRENT_USER_QUERY`, there is no membership and no trial. */
export function useNimboTrialStatus(): { hasNimbo: boolean; freeTrialDays: 7 | 30 | null } {
  const { data } = useQuery(TOP_NAV_CURRENT_USER_QUERY, { fetchPolicy: 'cache-only' });
  const status = data?.currentUser?.nimboStatus;
  const hasNimbo = status?.hasActiveNimbo ?? false;
  const mayTry = !hasNimbo && !status?.hasUsedFreeTrial;
  // An unused trial with the seven-day promotion gives 7. A member, a used trial or an unlisted
  // promotion ends as null.
  return { hasNimbo, freeTrialDays: (mayTry && TRIAL_DAYS.get(status?.nimboPromotion)) || null };
}
