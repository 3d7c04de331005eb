/*
 * Checks which of a stream's counts is shown, and that a mounted card follows the Apollo cache
 * when something else writes to it.
 */
import { type ApolloClient, gql } from '@apollo/client';
import { useApolloClient } from '@apollo/client/react';
import { screen } from '@testing-library/react';
import { Text } from 'react-native';
import { expect, it } from 'vitest';
import { renderWithProviders } from '#test/kit';
import { getDisplayViewerCount, refreshViewerCounts, useViewerCount } from './viewer-count';

// Only null and undefined fall through to the next count, so a collaboration count of 0 is shown
// in place of 5. The last two rows differ in the role alone.
it.each([
  [{ viewersCount: 5 }, 5],
  [{ viewersCount: null }, 0],
  [{ viewersCount: 5, collaborationViewersCount: 0 }, 0],
  [
    {
      viewersCount: 5,
      collaborationViewersCount: 9,
      costreamDetails: { role: 'ORGANIZER', totalViewersCount: 40 },
    },
    40,
  ],
  [
    {
      viewersCount: 5,
      collaborationViewersCount: 9,
      costreamDetails: { role: 'GUEST', totalViewersCount: 40 },
    },
    9,
  ],
])('getDisplayViewerCount of %o is %i', (counts, shown) => expect(getDisplayViewerCount(counts)).toBe(shown));

it('useViewerCount shows the latest count that any response had', async () => {
  // Set during the card's render, so that the writes below reach the same cache that the card
  // watches.
  let client = {} as ApolloClient;
  function Card() {
    client = useApolloClient();
    return <Text>{useViewerCount({ id: '1', viewersCount: 100 })}</Text>;
  }
  renderWithProviders(<Card />);
  screen.getByText('100');

  const fragment = gql`
    fragment ShelfViewers on Stream {
      id
      viewersCount
    }
  `;
  // Writes one count only, so the hook has to cope with an entry that lacks the fragment's other
  // fields.
  client.writeFragment({ fragment, data: { __typename: 'Stream', id: '1', viewersCount: 200 } });
  await screen.findByText('200');
  refreshViewerCounts(client, [{ id: '1', viewersCount: 300 }]);
  await screen.findByText('300');
});
