import { useMemo } from 'react';
import type { Channel } from '#app/theatre-session';
import type { TheatreFacts } from './theatre-facts';

/** The value behind `useChannel()`. It changes only when one of its own fields does. */
export function useChannelContextValue(facts: Pick<TheatreFacts, 'channel' | 'viewer' | 'actions'>): Channel {
  const { channelId, login, displayName, isLive } = facts.channel;
  const { id: viewerId, login: viewerLogin, isLoggedIn, isFollowing, setOptimisticFollowing } = facts.viewer;
  const { requireLogin } = facts.actions;
  const viewer = useMemo(
    () => ({
      id: viewerId ?? undefined,
      login: viewerLogin,
      isLoggedIn,
      isFollowing,
      setOptimisticFollowing,
    }),
    [viewerId, viewerLogin, isLoggedIn, isFollowing, setOptimisticFollowing],
  );
  return useMemo(
    () => ({ id: channelId, login, displayName, isLive, viewer, requireLogin }),
    [channelId, login, displayName, isLive, viewer, requireLogin],
  );
}
