import { createContext, type ReactNode, useContext, useLayoutEffect, useState } from 'react';
import { noop } from '#app/platform';
import type { ChannelLeaderboardHost } from './host';

const HostContext = createContext<ChannelLeaderboardHost | null>(null);
const PublishContext = createContext<(host: ChannelLeaderboardHost | null) => void>(noop);

/**
 * Shares the host that `ChannelLeaderboardService` builds. The provider sits above the player, so it can be
 * neither lazy nor keyed by channel; the service is both.
 */
export function ChannelLeaderboardProvider({ children }: { children?: ReactNode }) {
  const [host, setHost] = useState<ChannelLeaderboardHost | null>(null);
  return (
    <PublishContext value={setHost}>
      <HostContext value={host}>{children}</HostContext>
    </PublishContext>
  );
}

/** The channel's leaderboard; null outside a provider, and until the service has mounted. */
export const useChannelLeaderboard = (): ChannelLeaderboardHost | null => useContext(HostContext);

/** The caller must not read the host back through `useChannelLeaderboard`: it would render without end. */
export function usePublishLeaderboard(host: ChannelLeaderboardHost): void {
  const publish = useContext(PublishContext);
  useLayoutEffect(() => {
    publish(host);
    return () => publish(null);
  }, [publish, host]);
}
