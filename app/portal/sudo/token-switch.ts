import { useEffect, useMemo, useRef } from 'react';
import { clearIdentityCookies } from '#app/host/web-view';
import { rememberViewer } from '#app/platform';
import { useAuthOptional } from '#app/session';

export interface TokenSwitch {
  /** Makes the password step's token the session's, in memory only. */
  elevate(token: string): void;
  /** Returns the session to the viewer's own token and signs the web views out. False if there was nothing to undo. */
  restore(): boolean;
  /** Whether a token has been elevated at all: this stays true after a restore. */
  hasElevated(): boolean;
}

/** Removes what challenge and password pages left in the web views: their cookies hold the elevated token. */
export const clearChallengeCookies = clearIdentityCookies;

/** Runs the session on a re-authenticated token for the length of a flow. Unmounting restores. */
export function useTokenSwitch(): TokenSwitch {
  const elevateSession = useAuthOptional()?.elevate;
  const hasElevated = useRef(false);
  const release = useRef<(() => void) | undefined>(undefined);
  const token = useRef<string | undefined>(undefined);
  const resume = useRef<(() => void) | undefined>(undefined);

  const tokenSwitch = useMemo<TokenSwitch>(
    () => ({
      elevate(next) {
        hasElevated.current = true;
        token.current = next;
        const releaseEarlier = release.current;
        release.current = elevateSession?.(next);
        releaseEarlier?.();
      },
      restore() {
        if (!release.current) return false;
        release.current();
        release.current = undefined;
        token.current = undefined;
        clearChallengeCookies();
        return true;
      },
      hasElevated: () => hasElevated.current,
    }),
    [elevateSession],
  );
  useEffect(() => {
    resume.current?.();
    return () => {
      // A hidden `Activity` ends effects, too. Its flow goes on once it shows again, if it is still that viewer's.
      const interrupted = token.current;
      const isSameViewer = rememberViewer();
      resume.current = () => {
        if (interrupted && isSameViewer()) tokenSwitch.elevate(interrupted);
      };
      tokenSwitch.restore();
    };
  }, [tokenSwitch]);
  return tokenSwitch;
}
