/*
 * Checks that the drops shelf reads its data again when the app comes back from the background
 * after a tap on a card. The test drives the app's lifecycle by hand and answers the query with a
 * function, so the second read can differ from the first.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { createManualLifecycle, lifecycle, noop } from '#app/platform';
import { renderWithProviders } from '#test/kit';
import {
  ChannelProfileHomeVisibilityProvider,
  createChannelProfileHomeVisibilityStore,
} from '../visibility/store';
import { ChannelProfileDropsShelf } from './drops';

it('ChannelProfileDropsShelf no longer offers a drop that was claimed in the inventory', async () => {
  const app = createManualLifecycle();
  lifecycle.install(app);
  // The answer function reads this variable on each call, so changing it alters the next response.
  let isClaimed = false;
  const benefit = { id: 'cape', name: 'Cape' };
  const answer = () => {
    // Sixty of sixty minutes gives a progress of 1, which puts the Claim badge on the card.
    const self = { currentMinutesWatched: 60, isClaimed };
    const drop = { id: 'drop', requiredMinutesWatched: 60, benefitEdges: [{ benefit }], self };
    const inventory = { dropCampaignsInProgress: [{ id: 'campaign', timeBasedDrops: [drop] }] };
    return { currentUser: { id: '1', inventory } };
  };
  renderWithProviders(
    <ChannelProfileHomeVisibilityProvider store={createChannelProfileHomeVisibilityStore()}>
      <ChannelProfileDropsShelf registerShelf={noop} />
    </ChannelProfileHomeVisibilityProvider>,
    { graphql: { ChannelProfileDrops: answer } },
  );
  // The press reaches the card around the badge and notes the visit. Without it, the return below
  // would start no read.
  fireEvent.click(await screen.findByText('Claim'));
  act(() => app.moveTo('background'));
  // This has to change before the app turns active, because the return starts the read.
  isClaimed = true;
  act(() => app.moveTo('active'));
  await waitFor(() => expect(screen.queryByText('Claim')).toBeNull());
});
