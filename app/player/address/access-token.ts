import type { TypedDocumentNode } from '@apollo/client';
import { print } from 'graphql';
import { PUBLIC_CLIENT_ID, sendRead } from '#app/graphql';
import { clock, endpoints, isRecord, parseJson, toPhoneTime } from '#app/platform';

/** A signed token that unlocks a playlist or a clip. Fits every selection of the GraphQL type. */
export interface PlaybackAccessToken {
  /** The token's JSON text, which holds `expires`. */
  value?: string | null;
  signature?: string | null;
  authorization?: { forbiddenReasonCode?: string | null } | null;
}

export type GetAuthToken = () => string | null | undefined | Promise<string | null | undefined>;

export interface TokenRequestOptions {
  getAuthToken?: GetAuthToken;
  clientId?: string;
  fetchImpl?: typeof fetch;
  /** The requesting player's type, which the service uses for metrics and authorization. */
  playerType?: string;
}

/** How long a token must still be valid to be used for a playlist request. */
const EXPIRY_MARGIN_MS = 30_000;
const FIRST_MILLISECOND_TIME = 1e12;

export const getVATPlatform = () => 'android';

/** A token's expiry in epoch milliseconds; none when its value has no expiry. */
function tokenExpiryMs(value: string): number | undefined {
  const record = parseJson(value);
  const expires = isRecord(record) ? record.expires : undefined;
  if (typeof expires !== 'number' || !Number.isFinite(expires)) return undefined;
  return expires < FIRST_MILLISECOND_TIME ? expires * 1000 : expires;
}

export function isUsableToken(token: PlaybackAccessToken | null | undefined): token is PlaybackAccessToken {
  if (!token?.value || !token.signature) return false;
  const expiry = tokenExpiryMs(token.value);
  return expiry === undefined || toPhoneTime(expiry) > clock().now() + EXPIRY_MARGIN_MS;
}

export const tokenParams = ({ playerType = 'mobile_player' }: TokenRequestOptions) => ({
  platform: getVATPlatform(),
  playerBackend: 'mediaplayer',
  playerType,
});

/** What went wrong with a token: `reason` is what callers decide by. */
export interface TokenFault {
  message: string;
  reason: string;
}

interface TokenRequest<Result, Variables> {
  operationName: string;
  document: TypedDocumentNode<Result, Variables>;
  variables: Variables;
  read(result: Result): PlaybackAccessToken | null | undefined;
  options: TokenRequestOptions;
  /** Creates the error that the request rejects with. */
  fail(fault: TokenFault): Error;
  faults: { http: string; missing: TokenFault; forbidden: string };
}

/**
 * Fetches a token outside the GraphQL client, so that a player neither waits for a batch nor fills the cache.
 */
export async function requestAccessToken<Result, Variables>({
  operationName,
  document,
  variables,
  read,
  options: { getAuthToken, clientId = PUBLIC_CLIENT_ID, fetchImpl = fetch },
  fail,
  faults,
}: TokenRequest<Result, Variables>): Promise<PlaybackAccessToken> {
  const authToken = await getAuthToken?.();
  const request = {
    method: 'POST',
    headers: {
      'Content-Type': 'application/json',
      'Client-ID': clientId,
      ...(authToken && { Authorization: `OAuth ${authToken}` }),
    },
    body: JSON.stringify({ operationName, query: print(document), variables }),
  };
  const answer = await sendRead(async (signal) => {
    const response = await fetchImpl(endpoints().graphql, { ...request, signal });
    if (!response.ok) throw fail({ message: `${faults.http}: HTTP ${response.status}`, reason: 'network' });
    return (await response.json()) as { data?: Result | null; errors?: unknown[] } | null;
  });
  const token = answer?.data && read(answer.data);
  if (!token?.value || !token.signature) {
    // Only a response without errors says that there is nothing to play.
    const hasErrors = Boolean(answer?.errors?.length);
    throw fail(hasErrors ? { message: `${faults.http}: service error`, reason: 'network' } : faults.missing);
  }
  const code = token.authorization?.forbiddenReasonCode;
  if (code && code !== 'NONE') throw fail({ message: faults.forbidden, reason: code });
  return token;
}
