/*
 * Checks that the suspension modal follows the service's time when the phone's clock is wrong. The
 * error of seven minutes is longer than the five-minute suspension: uncorrected, a phone that is
 * ahead would take it as already over, and one that is behind would keep it open for twelve
 * minutes.
 */
import { act, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { noteServiceTime } from '#app/platform';
import { channelFLCIssued } from '#app/pubsub';
import { ChannelProvider } from '#app/theatre-session';
import { createTestPush, renderWithProviders, testChannel } from '#test/kit';
import { ChannelConsequenceModal } from './consequence-modal';

const MINUTE_MS = 60_000;

it.each([-7, 0, 7])('ChannelConsequenceModal shows until the suspension ends: %i minutes ahead', (ahead) => {
  vi.useFakeTimers({ now: 1_767_000_000_000 });
  const endsAt = new Date(Date.now() + 5 * MINUTE_MS).toISOString();
  // Read before the clock is shifted, so the header carries the true time and the shifted clock
  // plays the phone.
  const serviceTime = new Date();
  vi.setSystemTime(Date.now() + ahead * MINUTE_MS);
  noteServiceTime(new Headers({ Date: serviceTime.toUTCString() }), Date.now());
  const push = createTestPush();
  const channel = testChannel();
  renderWithProviders(
    <ChannelProvider value={channel}>
      <ChannelConsequenceModal />
    </ChannelProvider>,
    { push: push.client },
  );
  const isShown = () => screen.queryByTestId('channel-consequence') !== null;
  const data = { consequence_type: 'STREAMING', expires_at: endsAt };
  act(() => push.send(channelFLCIssued(channel.id), { type: 'channel-flc-update', data }));
  // Four minutes in, one remains; two more minutes pass the end by one.
  act(() => void vi.advanceTimersByTime(4 * MINUTE_MS));
  expect(isShown()).toBe(true);
  act(() => void vi.advanceTimersByTime(2 * MINUTE_MS));
  expect(isShown()).toBe(false);
});
