import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { chatRoomsUser } from '#app/pubsub';
import { TheatreStoreProvider } from '#app/theatre-session';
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

it.each([
  [['ban'], 1],
  [['ban', 'unban'], 2],
  // The end of a timeout, which must not interrupt the video.
  [['timeout', 'unban'], 0],
  // A moderator has shortened the ban.
  [['ban', 'timeout'], 2],
])('useBanRecheck: %j in this channel reload the stream %i times', async (actions, times) => {
  const restart = vi.fn();
  const push = createTestPush();
  const { client } = createTestGraphQLClient({ CurrentUserStrikeStatus: { channel: null } });
  const { platform } = createTestPlatform({ session: { isLoggedIn: true, userId: VIEWER.id } });
  renderHook(useBanRecheck, {
    wrapper: ({ children }) => (
      <TestProviders graphql={client} push={push.client} platform={platform}>
        <TheatreStoreProvider>
          <LiveTheatreContexts theatre={sampleTheatre({ playback: { restart } })}>
            {children}
          </LiveTheatreContexts>
        </TheatreStoreProvider>
      </TestProviders>
    ),
  });
  for (const action of actions) {
    const data = { action, channel_id: CHANNEL.id, target_id: VIEWER.id };
    act(() => push.send(chatRoomsUser(VIEWER.id), { type: 'user_moderation_action', data }));
  }
  await vi.waitFor(() => expect(restart).toHaveBeenCalledTimes(times));
});
