import { useCallback } from 'react';
import { buildChannelLink, useSystemShare } from '#app/components/share';

/** Hands the channel's address to the system's share sheet. */
export function useShareChannel(): (channelLogin: string) => void {
  const share = useSystemShare();
  return useCallback((channelLogin) => void share(buildChannelLink(channelLogin)), [share]);
}
