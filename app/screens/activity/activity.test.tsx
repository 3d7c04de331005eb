import { act, fireEvent, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { createStore } from 'zustand';
import { createHostSurfaceStore } from '#app/screens/shared/host-surface';
import { createTestPlatform, renderWithProviders } from '#test/kit';
import { ActivityScreen } from './activity-screen';
import { ActivityHeader } from './header';
import { ACTIVITY_TABS } from './tabs';

it('ActivityScreen sends a page view per tab and per return, and nothing when hidden', () => {
  const { platform, events } = createTestPlatform();
  const store = createHostSurfaceStore();
  renderWithProviders(<ActivityScreen hostStateStore={store} />, { platform });
  fireEvent.click(screen.getByText('Whispers'));
  expect(screen.getByTestId('activity-tab-whispers')).toBeTruthy();
  act(() => store.publish({ visible: false, fromDeeplink: false }));
  act(() => store.publish({ visible: true, medium: 'push', fromDeeplink: true }));
  expect(events.map(({ event, properties }) => `${event} ${properties.location}`)).toEqual([
    'pageview activity#notifications',
    'ui_interaction activity#whispers',
    'pageview_end activity#notifications',
    'pageview activity#whispers',
    'pageview activity#whispers',
  ]);
  expect(events.at(-1)?.properties).toMatchObject({ page: 'ActivityPage', medium: 'push' });
});

it('ActivityScreen: a tab shows its counted label only while its count is above 0', () => {
  const unread = createStore(() => 3);
  const tabs = ACTIVITY_TABS.slice(1).map((tab) => ({
    ...tab,
    count: { getSnapshot: unread.getState, subscribe: unread.subscribe },
    countedLabel: { id: 'counted', defaultMessage: 'Whispers ({count})' },
  }));
  renderWithProviders(<ActivityScreen tabs={tabs} />);
  expect(screen.getByText('Whispers (3)')).toBeTruthy();
  act(() => unread.setState(0));
  expect(screen.getByText('Whispers')).toBeTruthy();
});

it('ActivityHeader renders HeaderRight beside the title', () => {
  renderWithProviders(<ActivityHeader HeaderRight={() => 'Edit'} />);
  expect(screen.getByTestId('activity-header-right').textContent).toBe('Edit');
});
