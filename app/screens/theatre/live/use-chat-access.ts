import { useKeyedState } from '#app/platform';
import { useChatIdentityGate } from '../video';
import type { TheatreChannelState } from './use-theatre-channel';
import type { TheatreViewer } from './use-theatre-viewer';

/** "opening" while it isn't known under whose name. */
export type ChatAccess = 'open' | 'opening' | 'closed';

/** Whether the theatre has chat. People stay and talk when the broadcast ends. */
export function useChatAccess(
  { login, isLive, isLoading }: Pick<TheatreChannelState, 'login' | 'isLive' | 'isLoading'>,
  viewer: Pick<TheatreViewer, 'isLoggedIn' | 'login'>,
): ChatAccess {
  const [hasBeenLive, setHasBeenLive] = useKeyedState(login, false);
  if (isLive && !hasBeenLive) setHasBeenLive(true);
  // Viewers come to channels that are live: connecting doesn't wait for the service to say so.
  const mayBeLive = isLive || hasBeenLive || isLoading;
  const { isLoggedIn, login: viewerLogin } = viewer;
  const isOpen = useChatIdentityGate({ isLive: mayBeLive, isLoggedIn, login: viewerLogin });
  if (!mayBeLive) return 'closed';
  return isOpen ? 'open' : 'opening';
}
