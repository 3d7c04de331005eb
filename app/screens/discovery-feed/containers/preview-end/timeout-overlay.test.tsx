import { screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { accessibility, createManualAccessibility, noop } from '#app/platform';
import { renderScreen } from '../../../../../test/kit/navigation';
import { createFollowMemory, type FeedServices, FeedServicesProvider } from '../../context';
import { streamEdge } from '../../testing/edges';
import { WatchTimerTimeoutOverlay } from './timeout-overlay';

it.each([true, false])(
  'WatchTimerTimeoutOverlay, paged %s, takes the screen reader only from a page',
  async (paged) => {
    const port = createManualAccessibility();
    port.set({ isScreenReaderOn: true });
    accessibility.install(port);
    const services = { follows: createFollowMemory() } as unknown as FeedServices;
    const edge = streamEdge(1);
    const card = { edge, node: edge.node as never, paged, onWatch: noop, onFollowFromTimeout: noop };
    renderScreen(
      () => (
        <FeedServicesProvider value={services}>
          <WatchTimerTimeoutOverlay {...card} />
        </FeedServicesProvider>
      ),
      { name: 'DiscoveryFeed' },
    );
    const name = await screen.findByTestId('watch-timer-timeout-name-header');
    await new Promise(requestAnimationFrame);
    expect(document.activeElement === name).toBe(paged);
  },
);
