/*
 * Renders the schedule tab against canned GraphQL answers. Two tests count the requests as the tab
 * loses and regains focus, once for an owner and once for a viewer with a fake clock. The third
 * checks which broadcasts end up in the list.
 */
import { act, screen, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { noop } from '#app/platform';
import { renderWithProviders } from '#test/kit';
import type { ChannelProfilePanelProps } from '../core';
import { ChannelProfileSchedule } from './schedule';

/**
 * Visibility and focus move together here, as when the whole tab is left. The profile is cast
 * because it has just the fields that these tests need.
 */
const schedule = (isFocused: boolean, ownership: ChannelProfilePanelProps['ownership'] = 'own') => (
  <ChannelProfileSchedule
    profile={{ id: '900', login: 'orla', displayName: 'Orla' } as ChannelProfilePanelProps['profile']}
    ownership={ownership}
    visible={isFocused}
    isFocused={isFocused}
    onContentLoaded={noop}
    onSelectTab={noop}
    testID="schedule"
  />
);

it('ChannelProfileSchedule reads the schedule again when its owner returns, perhaps from editing it', async () => {
  const request = vi.fn(() => ({ user: { id: '900', channel: null, stream: null, pastBroadcasts: null } }));
  const { rerender } = renderWithProviders(schedule(true), { graphql: { ChannelProfileSchedule: request } });
  await screen.findByTestId('schedule-empty');
  expect(request).toHaveBeenCalledTimes(1);
  // No time passes between leaving and returning, which is enough for an owner, whose limit is
  // zero.
  rerender(schedule(false));
  rerender(schedule(true));
  await waitFor(() => expect(request).toHaveBeenCalledTimes(2));
});

it('ChannelProfileSchedule reads the schedule again when a viewer returns from a few minutes in the theatre', async () => {
  // The fake clock also advances with real time; otherwise the polling in findByTestId could wait
  // forever.
  vi.useFakeTimers({ shouldAdvanceTime: true });
  const request = vi.fn(() => ({ user: { id: '900', channel: null, stream: null, pastBroadcasts: null } }));
  const { rerender } = renderWithProviders(schedule(true, 'other'), {
    graphql: { ChannelProfileSchedule: request },
  });
  await screen.findByTestId('schedule-empty');
  // The limit for viewers is five minutes: one minute away stays under it, and ten go over. The
  // second number counts the requests since the start, the first load included.
  for (const [minutes, requests] of [
    [1, 1],
    [10, 2],
  ] as const) {
    rerender(schedule(false, 'other'));
    await act(() => vi.advanceTimersByTimeAsync(minutes * 60_000));
    rerender(schedule(true, 'other'));
    // The extra second lets a refresh that is due get under way before the count is taken.
    await act(() => vi.advanceTimersByTimeAsync(1000));
    expect(request).toHaveBeenCalledTimes(requests);
  }
});

it('ChannelProfileSchedule doesn’t list the stream that is live as a past one', async () => {
  const video = (id: string) => ({
    __typename: 'Video',
    id,
    videoTitle: id,
    previewThumbnailURL: null,
    publishedAt: '2026-01-01T12:00:00Z',
    lengthSeconds: 60,
    game: null,
  });
  const edges = ['now', 'before'].map((id) => ({ cursor: id, node: video(id) }));
  const stream = { __typename: 'Stream', id: '7', archiveVideo: { __typename: 'Video', id: 'now' } };
  const user = { __typename: 'User', id: '900', channel: null, stream, pastBroadcasts: { edges } };
  renderWithProviders(schedule(true), { graphql: { ChannelProfileSchedule: { user } } });
  // Waiting for the other broadcast proves that the list has loaded. Without it, the check for
  // absence would pass on a list that is still empty.
  await screen.findByTestId('channel-profile-schedule-video-before');
  expect(screen.queryByTestId('channel-profile-schedule-video-now')).toBeNull();
});
