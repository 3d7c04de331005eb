/*
 * Turns the text that a login page sends into a `LoginMessage`. Text that isn't a JSON object, or
 * whose event name is not listed, becomes `unknown` instead of an error.
 */
import { isRecord, parseJson } from '#app/platform';

/** What the service's login page tells the app. */
export type LoginMessage =
  | { kind: 'login'; accessToken?: string; spareKey?: string; authyId?: string }
  | { kind: 'signup'; accessToken?: string }
  | { kind: 'ready' | 'close' | 'unknown' };

export function parseLoginMessage(text: string): LoginMessage {
  const parsed = parseJson(text);
  const message = isRecord(parsed) ? parsed : null;
  // Without `data`, the fields read below are undefined.
  const data = (message?.data ?? {}) as Record<string, string | undefined>;
  switch (message?.eventName) {
    case 'login-success':
      return {
        kind: 'login',
        accessToken: data.accessToken,
        spareKey: data.spareKey,
        authyId: data.authyId,
      };
    case 'signup-success':
      // A signup carries its token as `token`, a login as `accessToken`.
      return { kind: 'signup', accessToken: data.token };
    case 'login-portal-ready':
      return { kind: 'ready' };
    case 'close-login-portal':
    case 'close-portals':
      return { kind: 'close' };
    default:
      return { kind: 'unknown' };
  }
}
