import { isFailure, type SaveOutcome } from '#app/platform';
import type { Code } from '../operations';

/** What came of a change that a moderator made, with the text that says so. */
export type ChangeOutcome<Payload = unknown> =
  /** `payload` is missing if the first response was lost. */
  | { isDone: true; notice: string; payload?: Payload }
  /** `notice` is null if a later change has replaced this one. `error` is there when the request failed. */
  | { isDone: false; notice: string | null; error?: unknown };

/** Adds the text that says what came of a change. `refusal` gets no code for a request that failed. */
export function withNotice<Payload>(
  outcome: SaveOutcome<Payload>,
  success: string,
  refusal: (code?: Code) => string,
): ChangeOutcome<Payload> {
  if (outcome.status === 'done') return { isDone: true, notice: success, payload: outcome.payload };
  if (!isFailure(outcome)) return { isDone: false, notice: null };
  return {
    isDone: false,
    notice: refusal(outcome.code),
    ...('error' in outcome && { error: outcome.error }),
  };
}
