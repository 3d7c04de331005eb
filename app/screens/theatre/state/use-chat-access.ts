import { useIsViewerSettled, useKeyedState } from '#app/platform';
import type { TheatreChannelState } from './use-theatre-channel';

/** Whether chat may begin: it joins under the viewer's name, which may take a moment to be known. */
export const useChatIdentityGate = (isLive: boolean): boolean => useIsViewerSettled() && isLive;

/** "opening" while the viewer's login is still unknown. */
export type ChatAccess = 'open' | 'opening' | 'closed';

/** Whether the theatre shows chat. Chat stays open after the broadcast ends. */
export function useChatAccess({
  login,
  isLive,
  isLoading,
  isStreamUnknown,
}: Pick<TheatreChannelState, 'login' | 'isLive' | 'isLoading' | 'isStreamUnknown'>): ChatAccess {
  const [hasBeenLive, setHasBeenLive] = useKeyedState(login, false);
  if (isLive && !hasBeenLive) setHasBeenLive(true);
  // Assume that the channel is live, so that connecting doesn't wait for the query. If only the stream failed, chat still works.
  const mayBeLive = isLive || hasBeenLive || isLoading || isStreamUnknown;
  const isOpen = useChatIdentityGate(mayBeLive);
  if (!mayBeLive) return 'closed';
  return isOpen ? 'open' : 'opening';
}
