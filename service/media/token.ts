import { createHmac, randomBytes, timingSafeEqual } from 'node:crypto';

/** What a playback access token opens: the login of a channel, the id of a past broadcast, the slug of a clip. */
export interface PlaybackSubject {
  kind: 'live' | 'vod' | 'clip';
  id: string;
}

export interface SignedPlaybackToken {
  /** JSON text with `expires` in epoch seconds. */
  value: string;
  signature: string;
  /** When the token expires, as ISO text. */
  expiresAt: string;
}

const LIFETIME_SECONDS = 20 * 60;

// GraphQL signs and the playlists verify in one process, so a per-run secret is enough.
const secret = randomBytes(32);

const sign = (value: string): string => createHmac('sha256', secret).update(value).digest('hex');

export function issuePlaybackToken(
  { kind, id }: PlaybackSubject,
  {
    userId = null,
    isAdFree = false,
    lifetimeSeconds = LIFETIME_SECONDS,
  }: { userId?: string | null; isAdFree?: boolean; lifetimeSeconds?: number } = {},
): SignedPlaybackToken {
  const expires = Math.floor(Date.now() / 1000) + lifetimeSeconds;
  const value = JSON.stringify({ [kind]: id.toLowerCase(), user_id: userId, ad_free: isAdFree, expires });
  return { value, signature: sign(value), expiresAt: new Date(expires * 1000).toISOString() };
}

/** The id of the viewer that a valid token was issued to; null for a signed-out one. */
export const viewerIdOfToken = (value: string): string | null => JSON.parse(value).user_id;

/** Whether a valid token was issued to somebody who sees no ads. Paying for that later doesn't change it. */
export const isTokenAdFree = (value: string): boolean => JSON.parse(value).ad_free === true;

/** Whether the token opens this subject now. */
export function isPlaybackTokenValid(
  { kind, id }: PlaybackSubject,
  value: string | null,
  signature: string | null,
): boolean {
  if (!value || !signature) return false;
  const [given, own] = [Buffer.from(signature), Buffer.from(sign(value))];
  if (given.length !== own.length || !timingSafeEqual(given, own)) return false;
  const claims = JSON.parse(value) as Record<string, unknown>;
  return claims[kind] === id.toLowerCase() && Number(claims.expires) * 1000 > Date.now();
}
