import { createContext, type ReactNode, useCallback, useContext, useMemo, useSyncExternalStore } from 'react';
import { clock } from '#app/platform';
import type { AuthSession } from './auth-session';
import { type DeviceAuthorization, type FetchForm, pollToken, requestDeviceCode } from './device-login';

const MAX_POLLS = 360;

export interface AuthContextValue {
  isLoggedIn: boolean;
  token: string | null;
  /** The current token; `token` only updates on the next render. */
  getToken(): string | null;
  beginLogin(): Promise<DeviceAuthorization>;
  /** True once the viewer is signed in; false when the polls ran out or `signal` was aborted. */
  awaitApproval(deviceCode: string, intervalSeconds: number, signal?: AbortSignal): Promise<boolean>;
  completeLogin(token: string): void;
  /** See `AuthSession.elevate`. */
  elevate(token: string): () => void;
  logout(): void;
}

const AuthContext = createContext<AuthContextValue | null>(null);

const sleepOnClock = (ms: number) =>
  new Promise<void>((resolve) => {
    clock().setTimeout(resolve, ms);
  });

interface AuthProviderProps {
  session: AuthSession;
  /** Names the app to the identity host. */
  clientId: string;
  fetchImpl?: FetchForm;
  sleep?: (ms: number) => Promise<void>;
  children?: ReactNode;
}

export function AuthProvider({
  session,
  clientId,
  fetchImpl,
  sleep = sleepOnClock,
  children,
}: AuthProviderProps) {
  const token = useSyncExternalStore(session.subscribe, session.getToken, session.getToken);

  const beginLogin = useCallback(() => requestDeviceCode({ clientId, fetchImpl }), [clientId, fetchImpl]);
  const awaitApproval = useCallback(
    async (deviceCode: string, intervalSeconds: number, signal?: AbortSignal) => {
      for (let poll = 0; poll < MAX_POLLS && !signal?.aborted; poll++) {
        const answer = await pollToken(deviceCode, { clientId, fetchImpl });
        if (signal?.aborted) break;
        if (answer) {
          session.setToken(answer);
          return true;
        }
        await sleep(intervalSeconds * 1000);
      }
      return false;
    },
    [session, clientId, fetchImpl, sleep],
  );
  const completeLogin = useCallback((next: string) => session.setToken(next), [session]);
  const logout = useCallback(() => session.logout(), [session]);

  const value = useMemo<AuthContextValue>(
    () => ({
      isLoggedIn: token !== null,
      token,
      getToken: session.getToken,
      beginLogin,
      awaitApproval,
      completeLogin,
      elevate: session.elevate,
      logout,
    }),
    [token, session, beginLogin, awaitApproval, completeLogin, logout],
  );
  return <AuthContext.Provider value={value}>{children}</AuthContext.Provider>;
}

export const useAuthOptional = (): AuthContextValue | null => useContext(AuthContext);

export function useAuth(): AuthContextValue {
  const auth = useAuthOptional();
  if (!auth) throw new Error('useAuth must be used within an AuthProvider');
  return auth;
}
