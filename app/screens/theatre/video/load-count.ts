import { useApolloClient } from '@apollo/client/react';
import { useEffect, useRef, useState } from 'react';
import { areViewsHeld } from '#app/player';
import { LiveUnavailableError, videoAccessTokenManager } from '#app/player/address';
import { useAuthOptional } from '#app/session';
import { useTheatreStoreApi } from '#app/theatre-session';
import { theatreTokenKey } from './access-token';
import { asksForLogin } from './quality';

/** Counts the broadcasts that start while the viewer is here. */
function useBroadcastCount(isOn: boolean): number {
  const [held, setHeld] = useState({ isOn, count: 0 });
  if (held.isOn === isOn) return held.count;
  const next = { isOn, count: isOn ? held.count + 1 : held.count };
  setHeld(next);
  return next.count;
}

/**
 * Counts viewer changes that load the stream again: it was refused, and the new viewer may be allowed to watch, or it plays
 * and they may not, such as somebody who is banned. The player then finds out why. A guest who logs in also gets the
 * qualities that they lacked.
 */
function useAdmissionCount(channelLogin: string): number {
  const client = useApolloClient();
  const store = useTheatreStoreApi();
  const viewer = useAuthOptional()?.token;
  const lastViewer = useRef(viewer);
  const [count, setCount] = useState(0);
  useEffect(() => {
    if (lastViewer.current === viewer) return;
    lastViewer.current = viewer;
    const loadAgain = () => setCount((before) => before + 1);
    const { playerError, dvrContent, qualities } = store.getState();
    // The archive keeps its place. After it, the stream is loaded anyway.
    const getsQualities = Boolean(viewer) && !dvrContent && asksForLogin(qualities);
    if (playerError || getsQualities) return loadAgain();
    let isWanted = true;
    // The same request as that of `useVideoAccessToken`.
    videoAccessTokenManager.fetchToken(client, theatreTokenKey(channelLogin)).catch((error: unknown) => {
      if (isWanted && error instanceof LiveUnavailableError) loadAgain();
    });
    return () => {
      isWanted = false;
    };
  }, [client, store, viewer, channelLogin]);
  return count;
}

/** Rises whenever the stream is to be loaded from the start, with a new token. */
export const useLoadCount = (channelLogin: string, attempt: number, mayBeLive: boolean): number =>
  attempt + useBroadcastCount(mayBeLive) + useAdmissionCount(channelLogin);

/**
 * Identifies the player's view. Each load from the start gets a new one, since the old one may be stuck. But while Android
 * keeps changes from views, the old one plays the new load, and React Native would drop its events. Only an archive, which
 * waits for a seek by the app anyway, gets a new one even then.
 */
export function usePlayerNumber(load: number, isRewound: boolean): number {
  const [held, setHeld] = useState({ load, player: load });
  if (held.load === load) return held.player;
  const next = { load, player: areViewsHeld() && !isRewound ? held.player : load };
  setHeld(next);
  return next.player;
}
