import { clock, newUUIDv4 } from '#app/platform';

const PRELOAD_LIFETIME_MS = 60_000;

interface PreloadSession {
  id: string;
  at: number;
}

const sessions = new Map<string, PreloadSession>();

/** Names one playback to the playlist service and to analytics. */
export const mintPlaySessionId = newUUIDv4;

const isExpired = (session: PreloadSession, at: number) => at - session.at > PRELOAD_LIFETIME_MS;

/** The play session id of a channel's preload; the player that opens the channel adopts it. */
export function acquirePreloadSession(login: string, at = clock().now()): string {
  for (const [key, session] of sessions) if (isExpired(session, at)) sessions.delete(key);
  const key = login.toLowerCase();
  const session = sessions.get(key) ?? { id: mintPlaySessionId(), at };
  sessions.set(key, session);
  return session.id;
}

export function peekPreloadSession(login: string, at = clock().now()): string | undefined {
  const session = sessions.get(login.toLowerCase());
  return session && !isExpired(session, at) ? session.id : undefined;
}

/** Ends the preload session, unless a newer one has replaced it. */
export function consumePreloadSession(login: string, id: string): void {
  const key = login.toLowerCase();
  if (sessions.get(key)?.id === id) sessions.delete(key);
}

export const clearPreloadSessions = (): void => sessions.clear();
