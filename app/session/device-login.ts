import { clock, endpoints } from '#app/platform';
import type { TokenResponse } from './auth-session';

export type AuthErrorCode = 'network' | 'expired' | 'failed';

export class AuthError extends Error {
  override readonly name = 'AuthError';

  constructor(
    readonly code: AuthErrorCode,
    message: string,
  ) {
    super(message);
  }
}

/** The identity host's answer to a request for a device code (RFC 8628). */
export interface DeviceAuthorization {
  device_code: string;
  user_code: string;
  verification_uri: string;
  verification_uri_complete?: string;
  /** How long the code is valid, in seconds. */
  expires_in: number;
  /** Seconds to wait between two polls; 5 when absent. */
  interval?: number;
}

export type FetchForm = (
  url: string,
  request: { method: string; headers: Record<string, string>; body: string; signal?: AbortSignal },
) => Promise<{ ok: boolean; status: number; json(): Promise<unknown> }>;

export const DEFAULT_SCOPES = ['user:read:follows', 'user:read:subscriptions', 'chat:read', 'chat:edit'];

const DEVICE_GRANT = 'urn:ietf:params:oauth:grant-type:device_code';

const POLL_TIMEOUT_MS = 15_000;

const fetchNow: FetchForm = (url, request) => fetch(url, request);

function post(
  path: string,
  fields: Record<string, string>,
  fetchImpl: FetchForm = fetchNow,
  signal?: AbortSignal,
) {
  return fetchImpl(`${endpoints().identity}/oauth2${path}`, {
    method: 'POST',
    signal,
    headers: { 'Content-Type': 'application/x-www-form-urlencoded' },
    body: Object.entries(fields)
      .map(([name, value]) => `${name}=${encodeURIComponent(value)}`)
      .join('&'),
  });
}

export async function requestDeviceCode({
  clientId,
  scopes = DEFAULT_SCOPES,
  fetchImpl,
}: {
  clientId: string;
  scopes?: readonly string[];
  fetchImpl?: FetchForm;
}): Promise<DeviceAuthorization> {
  const response = await post('/device', { client_id: clientId, scopes: scopes.join(' ') }, fetchImpl);
  if (!response.ok) throw new AuthError('network', `device code request failed: ${response.status}`);
  return (await response.json()) as DeviceAuthorization;
}

/** Asks once whether the viewer has approved; null means not yet, or no response. */
export async function pollToken(
  deviceCode: string,
  { clientId, fetchImpl }: { clientId: string; fetchImpl?: FetchForm },
): Promise<TokenResponse | null> {
  const fields = { client_id: clientId, device_code: deviceCode, grant_type: DEVICE_GRANT };
  const timeout = new AbortController();
  const timer = clock().setTimeout(() => timeout.abort(), POLL_TIMEOUT_MS);
  let response: Awaited<ReturnType<FetchForm>>;
  let answer: (TokenResponse & { message?: unknown; error?: unknown }) | null;
  try {
    response = await post('/token', fields, fetchImpl, timeout.signal);
    answer = (await response.json()) as typeof answer;
  } catch {
    // The viewer leaves the app to approve, and the phone cuts the requests of an app in the background.
    return null;
  } finally {
    clock().clearTimeout(timer);
  }
  if (response.ok && answer?.access_token) return answer;

  const text = String(answer?.message ?? answer?.error ?? '');
  if (/pending/i.test(text)) return null;
  if (/expired/i.test(text)) throw new AuthError('expired', 'device code expired');
  if (/slow_down/i.test(text)) return null;
  throw new AuthError('failed', text || `token poll failed: ${response.status}`);
}
