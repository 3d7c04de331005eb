import { clock } from './ports';
import { abortAfter } from './util';

/**
 * The most that others get of the viewer's screen, time, network and patience: ads, extensions, the GIF provider, and the
 * panels that streamers write. Each limit is applied where something comes in, so what is past it needs no checks.
 */
export const OUTSIDE_LIMITS = {
  /** How long the app waits for an answer. Some phones never give up a dead connection. */
  answerMs: 8000,
  /** The length of an answer, in characters. */
  answerLength: 1_000_000,
  /** The length of a page's message, in characters. */
  messageLength: 100_000,
  /** How many messages of a page count in ten seconds. */
  messagesPerTenSeconds: 200,
  /** How often the viewer refuses a page's questions within half a minute before it may ask no more. */
  refusalsPerHalfMinute: 3,
  /** The pause between two links that a page opens outside the app. It lets the viewer close a page that opens more. */
  linkPauseMs: 5000,
  /** To how many addresses an ad reports one event. Each viewer's phone sends them all. */
  trackersPerEvent: 50,
  /** The length of a panel's text on a channel's profile, in characters. */
  panelLength: 10_000,
  /** How often that text can begin or end bold, italic or struck-out words. */
  panelMarks: 500,
  /** The depth of an ad beside or below the video, as a share of the side that it lies along. */
  adDepth: 1 / 3,
} as const;

/** An answer that took too long or is too long. Its message says which. */
export class OutsideLimitError extends Error {}

/** Reads a response of an outside server. Rejects one that is too long. */
export async function readOutsideAnswer(response: Response): Promise<string> {
  const refuseAbove = (length: number) => {
    if (length > OUTSIDE_LIMITS.answerLength) throw new OutsideLimitError('oversized answer');
  };
  // To turn 50 megabytes into a text stops the app for seconds.
  refuseAbove(Number(response.headers.get('Content-Length')));
  const text = await response.text();
  refuseAbove(text.length);
  return text;
}

export type SendRequest = (url: string, init: RequestInit) => Promise<Response>;

/** Requests something from an outside server, and passes the response to `read`. Rejects when both take too long. */
export async function requestOutside<Answer>(
  url: string,
  init: RequestInit,
  read: (response: Response) => Promise<Answer>,
  send: SendRequest = fetch,
): Promise<Answer> {
  return abortAfter(OUTSIDE_LIMITS.answerMs, async (signal) => {
    try {
      return await read(await send(url, { ...init, signal }));
    } catch (error) {
      throw signal.aborted ? new OutsideLimitError('timeout') : error;
    }
  });
}

/** Returns a function that says whether one more time is allowed: `max` in each span of `spanMs`. */
export function createRateLimit(max: number, spanMs: number): () => boolean {
  let startedAt = Number.NEGATIVE_INFINITY;
  let count = 0;
  return () => {
    const now = clock().monotonic();
    if (now - startedAt >= spanMs) {
      startedAt = now;
      count = 0;
    }
    return ++count <= max;
  };
}
