import { useQuery } from '@apollo/client/react';
import { ALLOWS_FAILED_ENTRIES, graphql } from '#app/graphql';
import { useLastKnown } from '#app/platform';

const COSTREAMERS_ROSTER_QUERY = graphql(`
  query CostreamersRoster($login: String!) {
    user(login: $login) {
      id
      stream {
        id
        costreamDetails {
          ...CostreamRoster
        }
      }
    }
  }
`);

/** Who streams along with a channel. Read again each time the sheet opens, since no push message tells of a change. */
export function useCostreamRoster(channelLogin: string, isOpen: boolean) {
  const { data } = useQuery(COSTREAMERS_ROSTER_QUERY, {
    variables: { login: channelLogin },
    fetchPolicy: 'cache-and-network',
    skip: !isOpen,
    context: ALLOWS_FAILED_ENTRIES,
  });
  // The roster stays while the sheet slides away.
  return useLastKnown(channelLogin, data)?.user?.stream?.costreamDetails;
}
