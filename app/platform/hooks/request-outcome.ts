import { noop } from '../util';
import { scheduleResponseLimit, sendFollowed } from './viewer-steps';

/** Some phones never give up a dead connection. After this long without a response the outcome counts as unknown. */
const RESPONSE_LIMIT_MS = 60_000;

/** The part of a mutation's payload that tells success from refusal. */
export interface RefusablePayload {
  error?: { code?: string | null } | string | null;
}

export type RequestOutcome<Payload> =
  | { status: 'done'; payload: Payload }
  | { status: 'refused'; code: string | undefined; payload: Payload }
  /**
   * The service wanted a step of the viewer first, such as a verification, and they didn't pass it. They know why: undo
   * what shows, and say nothing.
   */
  | { status: 'declined'; code?: undefined }
  /** The request failed (`error`) or its response had no payload: the service may have carried it out. */
  | { status: 'unknown'; error?: unknown; code?: undefined };

/**
 * Sends a mutation and tells what came of it. Never rejects, and gives up after a minute, in which the time that the
 * service waits for the viewer doesn't count.
 */
export async function outcomeOfRequest<Payload extends RefusablePayload>(
  send: () => Promise<Payload | null | undefined>,
): Promise<RequestOutcome<Payload>> {
  let cancelLimit = noop;
  const limit = new Promise<never>((_, reject) => {
    cancelLimit = scheduleResponseLimit(RESPONSE_LIMIT_MS, () => reject(new Error('No response')));
  });
  const [request, response] = sendFollowed(send);
  try {
    const payload = await Promise.race([response, limit]);
    if (payload && !payload.error) return { status: 'done', payload };
    if (request.isDeclined) return { status: 'declined' };
    if (!payload) return { status: 'unknown' };
    const { error } = payload;
    const code = (typeof error === 'string' ? error : error?.code) ?? undefined;
    return { status: 'refused', code, payload };
  } catch (error) {
    return request.isDeclined ? { status: 'declined' } : { status: 'unknown', error };
  } finally {
    cancelLimit();
  }
}
