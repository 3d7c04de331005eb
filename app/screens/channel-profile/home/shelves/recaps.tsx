/*
 * Shows a channel's recaps as a row of cards. The hook queries up to twenty recaps, passes them
 * through uniqueNodes, leaves out those without a channel and converts the rest to the discovery
 * feed's item type. That lets this shelf reuse the feed's card and its function for opening a
 * recap.
 */
import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import { ALLOWS_FAILED_ENTRIES, graphql } from '#app/graphql';
import { useNow } from '#app/platform';
import { RecapsShelfCard } from '#app/screens/discovery-feed/recaps-shelf/card';
import {
  drawableClips,
  openRecapsShelfItem,
  type RecapItem,
  toRecapItem,
} from '#app/screens/discovery-feed/recaps-shelf/data';
import { uniqueNodes } from '#app/screens/shared/media-cards';
import { useChannelProfileHomeTracking } from '../visibility';
import { RowShelf, type ShelfProps } from './shelf';

const CHANNEL_PROFILE_RECAPS_QUERY = graphql(`
  query ChannelProfileRecaps($channelID: ID!) {
    recaps(filter: { channelIDs: [$channelID] }, first: 20) {
      edges {
        node {
          id
          title
          postedAt
          streamStartAt
          streamEndAt
          viewCount
          channel { id login displayName profileImageURL(width: 70) }
          clips { clip { id title assets { id aspectRatio creationState thumbnailURL(height: 272) } } }
        }
      }
    }
  }
`);

const messages = defineMessages({
  title: { id: 'ProfileHome.recaps', defaultMessage: 'Recaps' },
});

function useChannelProfileRecapsShelfData(channelID: string, isOwn: boolean): RecapItem[] {
  const { data, previousData } = useQuery(CHANNEL_PROFILE_RECAPS_QUERY, {
    variables: { channelID },
    fetchPolicy: 'cache-and-network',
    context: ALLOWS_FAILED_ENTRIES,
  });
  // While a new request has no result yet, data is undefined. Falling back to the previous result
  // keeps the row from vanishing in the meantime.
  const recaps = (data ?? previousData)?.recaps;
  const kind = isOwn ? 'selfRecap' : 'recap';
  // The memo returns the same array until the recaps or the kind change. Falling back to an empty
  // list inside flatMap drops a recap for which toRecapItem gives null or undefined.
  return useMemo(
    () =>
      uniqueNodes(recaps?.edges)
        .filter(({ channel }) => channel)
        .flatMap((recap) => toRecapItem(recap, kind, 'profile_recap_', drawableClips(recap, 'first')) ?? []),
    [recaps, kind],
  );
}

export function RecapsShelf({
  channelID,
  isOwn,
  registerShelf,
}: ShelfProps & { channelID: string; isOwn: boolean }) {
  const { formatMessage } = useIntl();
  const { trackClick } = useChannelProfileHomeTracking();
  const items = useChannelProfileRecapsShelfData(channelID, isOwn);
  // Read once for the whole row, so all its cards are given the same moment.
  const now = useNow(60_000);
  // No items can mean a first load or a channel without usable recaps. Neither shows a heading.
  if (items.length === 0) return null;

  function open(item: RecapItem): void {
    trackClick('recap_cell');
    // The full list goes along with the tapped item, in the order in which the row shows it.
    openRecapsShelfItem(item, items);
  }

  return (
    <RowShelf itemName="recaps_shelf" registerShelf={registerShelf} title={formatMessage(messages.title)}>
      {items.map((item) => (
        <RecapsShelfCard
          key={item.id}
          item={item}
          nowMs={now}
          variant="profile"
          onPress={() => open(item)}
          testID={`channel-profile-home-recap-${item.recapId}`}
        />
      ))}
    </RowShelf>
  );
}
