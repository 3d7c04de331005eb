/*
 * Checks that a tap on the recap prompt opens either the curation or the composer, and that the
 * other one stays closed. The host's methods are spied on and the recap query gets a fixed answer,
 * so the provider's enabled value decides the outcome.
 */
import { fireEvent, screen } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { hostNavigation } from '#app/host';
import { RecapsCurationAvailabilityProvider } from '#app/navigation';
import { renderWithProviders } from '#test/kit';
import {
  ChannelProfileHomeVisibilityProvider,
  createChannelProfileHomeVisibilityStore,
} from '../visibility/store';
import { CreatorRecapPrompt } from './creator-recap';

// Puts the real host methods back, so the second case starts with fresh spies and call counts.
afterEach(() => vi.restoreAllMocks());

it.each([true, false])('CreatorRecapPrompt opens the composer unless curation is on: %s', async (enabled) => {
  // With curation on, the composer reports itself unavailable, so the prompt has to appear on the
  // strength of curation alone.
  vi.spyOn(hostNavigation, 'fetchRecapsComposerAvailability').mockResolvedValue(!enabled);
  const curation = vi.spyOn(hostNavigation, 'openRecapsCuration').mockReturnValue(true);
  const composer = vi.spyOn(hostNavigation, 'openRecapsComposer').mockReturnValue(true);
  // Three clips and no recap are enough for the prompt to be offered.
  const summary = { startedAt: '2026-01-01T20:00:00Z', clipsCreated: 3, streamRecap: null };
  renderWithProviders(
    <RecapsCurationAvailabilityProvider enabled={enabled}>
      <ChannelProfileHomeVisibilityProvider store={createChannelProfileHomeVisibilityStore()}>
        <CreatorRecapPrompt channelID="1" registerShelf={() => {}} />
      </ChannelProfileHomeVisibilityProvider>
    </RecapsCurationAvailabilityProvider>,
    { graphql: { ChannelProfileCreatorRecap: { channel: { id: '1', streamSummaries: [summary] } } } },
  );

  fireEvent.click(await screen.findByTestId('channel-profile-home-recap-prompt'));
  expect(curation).toHaveBeenCalledTimes(enabled ? 1 : 0);
  expect(composer).toHaveBeenCalledTimes(enabled ? 0 : 1);
});
