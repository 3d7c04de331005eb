import { useEffect, useState } from 'react';
import { clock, useKeyedState } from '#app/platform';
import type { TheatreChannelState } from './use-theatre-channel';
import type { TheatreViewer } from './use-theatre-viewer';

const IDENTITY_WAIT_MS = 3000;

/** Whether chat may begin: it joins under the viewer's name, which may take a moment to be known. */
export function useChatIdentityGate({
  isLive,
  isLoggedIn,
  login,
}: {
  isLive: boolean;
  isLoggedIn: boolean;
  login: string | null | undefined;
}): boolean {
  const [hasWaited, setHasWaited] = useState(false);
  const isWaiting = isLive && isLoggedIn && !login && !hasWaited;
  useEffect(() => {
    if (!isWaiting) return;
    const timer = clock().setTimeout(() => setHasWaited(true), IDENTITY_WAIT_MS);
    return () => clock().clearTimeout(timer);
  }, [isWaiting]);
  return isLive && !isWaiting;
}

/** "opening" while the viewer's login is still unknown. */
export type ChatAccess = 'open' | 'opening' | 'closed';

/** Whether the theatre shows chat. Chat stays open after the broadcast ends. */
export function useChatAccess(
  { login, isLive, isLoading }: Pick<TheatreChannelState, 'login' | 'isLive' | 'isLoading'>,
  viewer: Pick<TheatreViewer, 'isLoggedIn' | 'login'>,
): ChatAccess {
  const [hasBeenLive, setHasBeenLive] = useKeyedState(login, false);
  if (isLive && !hasBeenLive) setHasBeenLive(true);
  // Assume that the channel is live, so that connecting doesn't wait for the query.
  const mayBeLive = isLive || hasBeenLive || isLoading;
  const { isLoggedIn, login: viewerLogin } = viewer;
  const isOpen = useChatIdentityGate({ isLive: mayBeLive, isLoggedIn, login: viewerLogin });
  if (!mayBeLive) return 'closed';
  return isOpen ? 'open' : 'opening';
}
