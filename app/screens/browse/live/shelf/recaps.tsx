import { useQuery } from '@apollo/client/react';
import { useMemo, useState } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import { ALLOWS_FAILED_ENTRIES, graphql } from '#app/graphql';
import { clock } from '#app/platform';
import { RecapsShelfCard } from '#app/screens/discovery-feed/recaps-shelf/card';
import {
  drawableClipsFrom,
  openCategoryRecapsShelfItem,
  toRecapItem,
} from '#app/screens/discovery-feed/recaps-shelf/data';
import { uniqueNodes } from '#app/screens/shared/media-cards';
import { useIsBlocked } from '../../category';
import { ShelfRow } from './row';

const CATEGORY_RECAPS_QUERY = graphql(`
  query CategoryRecapsShelf($gameID: ID!) {
    recaps(filter: { gameIDs: [$gameID] }, first: 10) {
      edges { node { ...CategoryRecapsShelfRecap } }
    }
  }
`);

const messages = defineMessages({
  title: { id: 'CategoryShelf.recaps', defaultMessage: 'Stream recaps' },
});

/** Recaps of streams in this category. Each shows the clip at which the viewer stopped. */
export function CategoryRecapsShelf({ gameId }: { gameId: string }) {
  const { formatMessage } = useIntl();
  const [now] = useState(() => clock().now());
  const { data } = useQuery(CATEGORY_RECAPS_QUERY, {
    variables: { gameID: gameId },
    fetchPolicy: 'cache-and-network',
    context: ALLOWS_FAILED_ENTRIES,
  });
  const isBlocked = useIsBlocked();
  const items = useMemo(
    () =>
      uniqueNodes(data?.recaps?.edges)
        .filter(({ channel }) => !isBlocked(channel))
        .flatMap(
          (recap) =>
            toRecapItem(
              recap,
              'recap',
              'category_recap_',
              drawableClipsFrom(recap, recap.self?.clipResumeIndex ?? 0),
            ) ?? [],
        ),
    [data, isBlocked],
  );
  if (items.length === 0) return null;
  return (
    <ShelfRow title={formatMessage(messages.title)} testID="category-recaps-shelf">
      {items.map((item) => (
        <RecapsShelfCard
          key={item.id}
          item={item}
          nowMs={now}
          onPress={() => openCategoryRecapsShelfItem(item)}
          testID={`category-recap-${item.recapId}`}
        />
      ))}
    </ShelfRow>
  );
}
