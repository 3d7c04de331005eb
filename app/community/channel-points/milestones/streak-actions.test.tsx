import { act, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { noop } from '#app/platform';
import { ChannelProvider } from '#app/theatre-session';
import { createTestGraphQLClient, testChannel } from '#test/kit';
import { renderScreen } from '../../../../test/kit/navigation';
import type { WatchStreakData } from '../streaks';
import { type StreakActions, useStreakActions } from './streak-actions';

const channel = testChannel();
const streak = { missedBroadcastIDs: ['missed'], threshold: 3 } as unknown as WatchStreakData;

it.each([
  ['has left', 'DiscoveryFeed'],
  ['is still there', 'Theatre'],
] as const)('useStreakActions opens a missed recording only for a viewer who %s', async (where, shown) => {
  let respond = noop;
  const { client } = createTestGraphQLClient({
    async WatchStreakRecentArchives() {
      await new Promise<void>((resolve) => {
        respond = resolve;
      });
      const node = { id: 'recording', broadcastIdentifier: { id: 'missed' } };
      return { user: { id: channel.id, videos: { edges: [{ node }] } } };
    },
  });
  let actions: StreakActions | undefined;
  function Footer() {
    actions = useStreakActions(streak, 'footer');
    return null;
  }
  const Profile = () => (
    <ChannelProvider value={channel}>
      <Footer />
    </ChannelProvider>
  );
  const { container, currentRoute } = renderScreen(Profile, { name: 'ChannelProfile' }, { graphql: client });
  act(() => actions?.onSaveStreak());
  await waitFor(() => expect(respond).not.toBe(noop));
  if (where === 'has left') act(() => container.reset({ routes: [{ name: 'DiscoveryFeed' }] }));
  await act(async () => respond());
  await waitFor(() => expect(currentRoute().name).toBe(shown));
});
