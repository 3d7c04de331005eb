import { useEffect } from 'react';
import { create } from 'zustand';

const useMiniPlayer = create<{ login: string | null; isHeard: boolean }>(() => ({
  login: null,
  isHeard: false,
}));

/** Tells the screens beside the mini player which channel it plays, or null. */
export function useReportMiniPlayerChannel(login: string | null): void {
  useEffect(() => {
    if (!login) return;
    useMiniPlayer.setState({ login });
    // The next theatre may have reported its channel already.
    return () => useMiniPlayer.setState((state) => (state.login === login ? { login: null } : state));
  }, [login]);
}

/** Whether the mini player plays this channel, so that a preview would show the same stream a second time. */
export const useIsInMiniPlayer = (login: string): boolean => useMiniPlayer((state) => state.login === login);

export function useReportMiniPlayerSound(isHeard: boolean): void {
  useEffect(() => {
    if (!isHeard) return;
    useMiniPlayer.setState({ isHeard });
    return () => useMiniPlayer.setState({ isHeard: false });
  }, [isHeard]);
}

/** Whether the mini player has sound now, so that the volume buttons are meant for it. */
export const isMiniPlayerHeard = (): boolean => useMiniPlayer.getState().isHeard;
