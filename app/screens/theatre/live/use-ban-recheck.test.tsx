import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { chatRoomsUser } from '#app/pubsub';
import { TheatreStoreProvider, useTheatreStoreApi } from '#app/theatre-session';
import {
  CHANNEL,
  createTestGraphQLClient,
  createTestPlatform,
  createTestPush,
  TestProviders,
  VIEWER,
} from '#test/kit';
import { LiveTheatreContexts } from '../state';
import { sampleTheatre } from '../state/testing/sample-theatre';
import { useBanRecheck } from './use-ban-recheck';

function renderRecheck(channelId: string | undefined, banDetails: object | null = null) {
  const restart = vi.fn();
  const push = createTestPush();
  const chatModeratorStrikeStatus = { id: '1', banDetails, timeoutDetails: null, warningDetails: null };
  const { client } = createTestGraphQLClient({
    CurrentUserStrikeStatus: { channel: { id: CHANNEL.id, self: { chatModeratorStrikeStatus } } },
  });
  const { platform } = createTestPlatform({ session: { isLoggedIn: true, userId: VIEWER.id } });
  const useTheatre = () => {
    useBanRecheck();
    return useTheatreStoreApi();
  };
  const { result } = renderHook(useTheatre, {
    wrapper: ({ children }) => (
      <TestProviders graphql={client} push={push.client} platform={platform}>
        <TheatreStoreProvider>
          <LiveTheatreContexts theatre={sampleTheatre({ channel: { channelId }, playback: { restart } })}>
            {children}
          </LiveTheatreContexts>
        </TheatreStoreProvider>
      </TestProviders>
    ),
  });
  const send = (action: string) => {
    const data = { action, channel_id: CHANNEL.id, target_id: VIEWER.id };
    act(() => push.send(chatRoomsUser(VIEWER.id), { type: 'user_moderation_action', data }));
  };
  return { restart, send, theatre: result.current.getState };
}

it.each([
  [['ban'], 1],
  [['ban', 'unban'], 2],
  // The end of a timeout, which must not interrupt the video.
  [['timeout', 'unban'], 0],
  // A moderator has shortened the ban.
  [['ban', 'timeout'], 2],
])('useBanRecheck: %j in this channel reload the stream %i times', async (actions, times) => {
  const { restart, send } = renderRecheck(CHANNEL.id);
  for (const action of actions) send(action);
  await vi.waitFor(() => expect(restart).toHaveBeenCalledTimes(times));
});

it('useBanRecheck reloads the stream for a ban that comes before the channel’s id', async () => {
  const banDetails = { id: '7', createdAt: '2026-03-01T19:00:00Z', reason: null };
  const { restart, send } = renderRecheck(undefined, banDetails);
  send('ban');
  await vi.waitFor(() => expect(restart).toHaveBeenCalledTimes(1));
});

it('useBanRecheck leaves no way back into the archive', () => {
  const { send, theatre } = renderRecheck(CHANNEL.id);
  theatre().setDvrContent({ vodId: '90201', offsetSeconds: 60 });
  theatre().keepDvrContent();
  send('ban');
  theatre().resumeDvrContent();
  expect(theatre().dvrContent).toBeNull();
});
