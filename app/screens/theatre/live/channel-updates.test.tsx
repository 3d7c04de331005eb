import { act } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { Place } from '#app/platform';
import { broadcastSettingsUpdate, refetchVideoToken } from '#app/pubsub';
import { createTestPlatform, createTestPush, renderWithProviders } from '#test/kit';
import { LiveTheatreContexts } from '../state';
import { sampleTheatre } from '../state/testing/sample-theatre';
import { ChannelUpdates } from './channel-updates';

beforeEach(() => void vi.useFakeTimers());

it.each([
  ['in front', true],
  ['under a profile', false],
])(
  'ChannelUpdates %s refetches the channel once for a burst of changes, and only its own token',
  (_where, isInFront) => {
    const [refetch, refreshToken] = [vi.fn(async () => ({}) as never), vi.fn()];
    const push = createTestPush();
    const { platform } = createTestPlatform({ session: { userId: '1' } });
    renderWithProviders(
      <Place isInFront={isInFront}>
        <LiveTheatreContexts theatre={sampleTheatre({ channel: { refetch }, playback: { refreshToken } })}>
          <ChannelUpdates />
        </LiveTheatreContexts>
      </Place>,
      { push: push.client, platform },
    );

    const change = { type: 'broadcast_settings_update', channel_id: '900', game_id: '2', game: 'Chess' };
    for (let sent = 0; sent < 3; sent++) act(() => push.send(broadcastSettingsUpdate('900'), change));
    act(() => void vi.advanceTimersByTime(3000));
    expect(refetch).toHaveBeenCalledOnce();

    for (const channel_id of ['901', '900']) {
      act(() => push.send(refetchVideoToken('1'), { type: 'refetch_video_token', data: { channel_id } }));
    }
    expect(refreshToken).toHaveBeenCalledOnce();
  },
);
