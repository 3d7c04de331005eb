import type { Code } from '../operations';

/** What came of a change that a moderator made, with the text that says so. */
export type ChangeOutcome<Payload = unknown> =
  | { isDone: true; notice: string; payload: Payload }
  /** `error` is there when the request failed. */
  | { isDone: false; notice: string; error?: unknown };

/** A refusal stands in the payload: as a code, or as an object that has one. */
interface Refusable {
  error?: { code?: Code } | string | null;
}

/**
 * Turns a mutation into its outcome, and never rejects. A nullish payload confirms nothing: it gives the same text as a
 * failed request, which is `refusal` without a code.
 */
export async function outcomeOf<Payload extends Refusable>(
  request: Promise<Payload | null | undefined>,
  success: string,
  refusal: (code?: Code) => string,
): Promise<ChangeOutcome<Payload>> {
  try {
    const payload = await request;
    const code = typeof payload?.error === 'string' ? payload.error : payload?.error?.code;
    if (!payload || code) return { isDone: false, notice: refusal(code) };
    return { isDone: true, notice: success, payload };
  } catch (error) {
    return { isDone: false, notice: refusal(), error };
  }
}
