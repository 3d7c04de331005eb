import { abortAfter, endpoints } from '#app/platform';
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

/** Some phones never give up a dead connection. */
const RESPONSE_LIMIT_MS = 15_000;

const fetchNow: FetchForm = (url, request) => fetch(url, request);

type FormResponse = Awaited<ReturnType<FetchForm>>;

/** Posts a form, and passes the response to `read`. Rejects when both take too long. */
async function post<Answer>(
  path: string,
  fields: Record<string, string>,
  read: (response: FormResponse) => Promise<Answer>,
  fetchImpl: FetchForm = fetchNow,
): Promise<Answer> {
  const request = {
    method: 'POST',
    headers: { 'Content-Type': 'application/x-www-form-urlencoded' },
    body: Object.entries(fields)
      .map(([name, value]) => `${name}=${encodeURIComponent(value)}`)
      .join('&'),
  };
  return abortAfter(RESPONSE_LIMIT_MS, async (signal) =>
    read(await fetchImpl(`${endpoints().identity}/oauth2${path}`, { ...request, signal })),
  );
}

export function requestDeviceCode({
  clientId,
  scopes = DEFAULT_SCOPES,
  fetchImpl,
}: {
  clientId: string;
  scopes?: readonly string[];
  fetchImpl?: FetchForm;
}): Promise<DeviceAuthorization> {
  async function read(response: FormResponse): Promise<DeviceAuthorization> {
    if (!response.ok) throw new AuthError('network', `device code request failed: ${response.status}`);
    return (await response.json()) as DeviceAuthorization;
  }
  return post('/device', { client_id: clientId, scopes: scopes.join(' ') }, read, fetchImpl);
}

/** Asks once whether the viewer has approved; null means not yet, or no response. */
export async function pollToken(
  deviceCode: string,
  { clientId, fetchImpl }: { clientId: string; fetchImpl?: FetchForm },
): Promise<TokenResponse | null> {
  const fields = { client_id: clientId, device_code: deviceCode, grant_type: DEVICE_GRANT };
  type Answer = (TokenResponse & { message?: unknown; error?: unknown }) | null;
  const read = async (response: FormResponse) => ({ response, answer: (await response.json()) as Answer });
  // The viewer leaves the app to approve, and the phone cuts the requests of an app in the background.
  const result = await post('/token', fields, read, fetchImpl).catch(() => null);
  if (!result) return null;
  const { response, answer } = result;
  if (response.ok && answer?.access_token) return answer;

  const text = String(answer?.message ?? answer?.error ?? '');
  if (/pending/i.test(text)) return null;
  if (/expired/i.test(text)) throw new AuthError('expired', 'device code expired');
  if (/slow_down/i.test(text)) return null;
  // A server in trouble, or one that is asked by too many, says nothing about the code, which the viewer may be approving.
  if (response.status >= 500 || response.status === 429) return null;
  throw new AuthError('failed', text || `token poll failed: ${response.status}`);
}
