import { useKeyedState } from '../../../platform';
import { useChatIdentityGate } from '../video';
import type { TheatreChannelState } from './use-theatre-channel';
import type { TheatreViewer } from './use-theatre-viewer';

/** Whether the theatre has chat. People stay and talk when the broadcast ends. */
export function useIsChatOpen(
  { login, isLive, isLoading }: Pick<TheatreChannelState, 'login' | 'isLive' | 'isLoading'>,
  viewer: Pick<TheatreViewer, 'isLoggedIn' | 'login'>,
): boolean {
  const [hasBeenLive, setHasBeenLive] = useKeyedState(login, false);
  if (isLive && !hasBeenLive) setHasBeenLive(true);
  // Viewers come to channels that are live: connecting doesn't wait for the service to say so.
  const mayBeLive = isLive || hasBeenLive || isLoading;
  return useChatIdentityGate({ isLive: mayBeLive, isLoggedIn: viewer.isLoggedIn, login: viewer.login });
}
