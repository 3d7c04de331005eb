import { clock } from '../ports';
import { noop, scheduleDeadline } from '../util';

/** Some phones never give up a dead connection. After this long the outcome counts as unknown. */
const RESPONSE_LIMIT_MS = 60_000;

/** The part of a mutation's payload that tells success from refusal. */
export interface RefusablePayload {
  error?: { code?: string | null } | string | null;
}

export type RequestOutcome<Payload> =
  | { status: 'done'; payload: Payload }
  | { status: 'refused'; code: string | undefined; payload: Payload }
  /** The request failed (`error`) or its response had no payload: the service may have carried it out. */
  | { status: 'unknown'; error?: unknown; code?: undefined };

/** Sends a mutation and tells what came of it. Never rejects, and never takes longer than a minute. */
export async function outcomeOfRequest<Payload extends RefusablePayload>(
  send: () => Promise<Payload | null | undefined>,
): Promise<RequestOutcome<Payload>> {
  let cancelDeadline = noop;
  const deadline = new Promise<never>((_, reject) => {
    const giveUp = () => reject(new Error('No response'));
    cancelDeadline = scheduleDeadline(clock().now() + RESPONSE_LIMIT_MS, giveUp);
  });
  try {
    const payload = await Promise.race([send(), deadline]);
    if (!payload) return { status: 'unknown' };
    const { error } = payload;
    if (!error) return { status: 'done', payload };
    const code = (typeof error === 'string' ? error : error.code) ?? undefined;
    return { status: 'refused', code, payload };
  } catch (error) {
    return { status: 'unknown', error };
  } finally {
    cancelDeadline();
  }
}
