import { useKeyedState } from '#app/platform';
import { useChatIdentityGate } from '../video';
import type { TheatreChannelState } from './use-theatre-channel';
import type { TheatreViewer } from './use-theatre-viewer';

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
