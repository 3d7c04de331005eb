/**
 * What the push socket carries: one JSON object a frame. The first frame signs in; the token is nowhere else, least
 * of all in the address, which ends up in logs.
 */
export type ClientFrame =
  | { op: 'auth'; clientId: string; delegatorClientId: string; token: string | null }
  | { op: 'listen' | 'unlisten'; topics: string[] }
  | { op: 'ping' };

export type ServerFrame =
  /** The response to `auth`. An invalid token leaves the viewer signed out. */
  | { op: 'welcome'; sessionId: string; isSignedIn: boolean }
  | { op: 'subscribed'; topics: string[] }
  | { op: 'refused'; topic: string; code: string }
  | { op: 'message'; topic: string; payload: unknown }
  | { op: 'pong' };
