import { useQuery } from '@apollo/client/react';
import { graphql } from '#app/graphql';
import { CostreamersSheet } from '#app/screens/shared/collaboration';
import { useFeedServices } from '../../../context';

export const COSTREAMERS_ROSTER_QUERY = graphql(`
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

interface FeedCostreamersSheetProps {
  visible: boolean;
  onClose(): void;
  channelLogin: string;
}

/** The co-streamers of a card's channel. The roster loads on mount, visible or not. */
export function FeedCostreamersSheet({ channelLogin, ...sheet }: FeedCostreamersSheetProps) {
  const { openLiveChannel } = useFeedServices();
  const { data } = useQuery(COSTREAMERS_ROSTER_QUERY, {
    variables: { login: channelLogin },
    fetchPolicy: 'cache-first',
  });
  return (
    <CostreamersSheet
      {...sheet}
      costreamDetails={data?.user?.stream?.costreamDetails}
      onOpenChannel={(login) => openLiveChannel(login, {})}
    />
  );
}
