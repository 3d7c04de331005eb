import { act, fireEvent, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { accessibility, createManualAccessibility, noop } from '#app/platform';
import { renderWithProviders } from '#test/kit';
import { BadgeEditor } from './badge-editor';

const BADGE = { __typename: 'Badge', id: 'b', setID: 'moon', version: '1', title: 'Moon', image2x: '' };
const EDITOR = {
  currentUser: { __typename: 'User', id: '1', selectedBadge: null, availableBadges: [] },
  channel: {
    __typename: 'User',
    id: '9',
    self: {
      __typename: 'UserSelfConnection',
      selectedBadge: null,
      availableBadges: [BADGE],
      selectedRoleBadge: null,
      availableRoleBadges: [],
      subscriptionBenefit: null,
      subscriptionTenure: null,
    },
  },
};

it('BadgeEditor switches the channel badge on at once, and off again when the service refuses', async () => {
  let refuse = noop;
  const response = new Promise<Record<string, unknown>>((resolve) => {
    const refusal = { __typename: 'ChannelBadgePayload', isSuccessful: false, channel: null };
    refuse = () => resolve({ selectChannelBadge: refusal });
  });
  renderWithProviders(
    <BadgeEditor channelId="9" displayBadges={[]} trackInteraction={noop} testID="identity" />,
    { graphql: { ChatBadgeEditor: EDITOR, SelectChannelBadge: () => response } },
  );
  fireEvent.click(await screen.findByRole('switch'));
  expect(await screen.findByRole('radio', { name: 'Moon' })).toBeTruthy();

  await act(async () => refuse());
  expect(await screen.findByText('Unable to select channel badge.')).toBeTruthy();
  expect(screen.queryByRole('radio', { name: 'Moon' })).toBeNull();
});

it('BadgeEditor: a screen reader is kept on the switch after the press, not after a late response', async () => {
  const reader = createManualAccessibility();
  accessibility.install(reader);
  reader.set({ isScreenReaderOn: true });
  let respond = noop;
  const response = new Promise<Record<string, unknown>>((resolve) => {
    const saved = { __typename: 'ChannelBadgePayload', isSuccessful: true, channel: null };
    respond = () => resolve({ selectChannelBadge: saved });
  });
  renderWithProviders(
    <BadgeEditor channelId="9" displayBadges={[]} trackInteraction={noop} testID="identity" />,
    { graphql: { ChatBadgeEditor: EDITOR, SelectChannelBadge: () => response } },
  );
  const row = await screen.findByRole('switch');
  vi.useFakeTimers();
  const focus = vi.spyOn(HTMLElement.prototype, 'focus');
  fireEvent.click(row);
  act(() => vi.advanceTimersByTime(3000));
  expect(focus).toHaveBeenCalledTimes(3);
  await act(async () => respond());
  act(() => vi.advanceTimersByTime(3000));
  expect(focus).toHaveBeenCalledTimes(3);
});
