/** What the service's login page tells the app. */
export type LoginMessage =
  | { kind: 'login'; accessToken?: string; spareKey?: string; authyId?: string }
  | { kind: 'signup'; accessToken?: string }
  | { kind: 'ready' | 'close' | 'unknown' };

function parseRecord(text: string): Record<string, unknown> | null {
  try {
    const value: unknown = JSON.parse(text);
    return typeof value === 'object' ? (value as Record<string, unknown> | null) : null;
  } catch {
    return null;
  }
}

export function parseLoginMessage(text: string): LoginMessage {
  const message = parseRecord(text);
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
