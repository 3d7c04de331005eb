import { onViewerLeave } from '../viewer';
import { outcomeOfRequest, type RefusablePayload, type RequestOutcome } from './request-outcome';

export interface Choice<Payload extends RefusablePayload> {
  /** Names what the viewer decides, such as `follow/<channelId>`. */
  subject: string;
  value: string | number | boolean | null;
  /** Shows the choice at once, until the returned function is called. */
  show?(): () => void;
  /** Sends the mutation and returns its payload. After a lost response it is called once more. */
  send(): Promise<Payload | null | undefined>;
  /** The code with which the service refuses a second request, because the first has been carried out. */
  unchangedCode?: string;
  /** Reads whether the service has the choice. Called after a lost response, instead of sending it again. */
  isSaved?(): Promise<boolean>;
  /** Whether to send the choice once more if `isSaved` finds that the service lacks it. */
  resendsUnsaved?: boolean;
}

export type SaveOutcome<Payload> =
  | Exclude<RequestOutcome<Payload>, { status: 'done' }>
  /** `payload` is missing if the response was lost, and the service has the choice. */
  | { status: 'done'; payload?: Payload }
  /** The viewer has chosen again meanwhile, or left. Say nothing: the later choice has an outcome of its own. */
  | { status: 'replaced' };

/** Whether to tell the viewer that their choice wasn't saved. False doesn't mean that it was: see `status`. */
export const isFailure = <Payload>(
  outcome: SaveOutcome<Payload>,
): outcome is Extract<SaveOutcome<Payload>, { status: 'refused' | 'unknown' }> =>
  outcome.status === 'refused' || outcome.status === 'unknown';

interface Sent {
  value: unknown;
  outcome: SaveOutcome<unknown>;
}

interface Turn {
  hide?(): void;
  /** What had last been sent about the subject when this turn was over. */
  lastSent?: Promise<Sent | undefined>;
}

/** The latest choice about each subject, until it is saved. Outside React, because the view can unmount before that. */
const latestTurns = new Map<string, Turn>();

onViewerLeave(() => {
  for (const turn of latestTurns.values()) turn.hide?.();
  latestTurns.clear();
});

/** Whether a choice about the subject is on its way. What the service last said about it is then out of date. */
export const isSaving = (subject: string): boolean => latestTurns.has(subject);

/**
 * Sends a mutation that sets something which the viewer may change again: a follow, a role, a switch. The choices about
 * one subject are sent one after another, from whichever view, so the service ends on the last one. A choice that a
 * later one replaces before its turn is never sent. Never rejects. For what must not happen twice, use `spendOnce`.
 */
export async function saveLatest<Payload extends RefusablePayload>(
  choice: Choice<Payload>,
): Promise<SaveOutcome<Payload>> {
  const { subject, value, isSaved } = choice;
  const before = latestTurns.get(subject);
  const turn: Turn = { hide: choice.show?.() };
  const isLatest = () => latestTurns.get(subject) === turn;
  latestTurns.set(subject, turn);
  before?.hide?.();

  async function confirm(): Promise<SaveOutcome<Payload>> {
    if (isSaved) {
      const read = await outcomeOfRequest<RefusablePayload & { isSaved: boolean }>(async () => ({
        isSaved: await isSaved(),
      }));
      if (read.status !== 'done') return { status: 'unknown' };
      if (read.payload.isSaved) return { status: 'done' };
      if (!choice.resendsUnsaved || !isLatest()) return { status: 'unknown' };
    }
    const outcome = await outcomeOfRequest(choice.send);
    const isUnchanged =
      outcome.status === 'refused' && outcome.code !== undefined && outcome.code === choice.unchangedCode;
    return isUnchanged ? { status: 'done' } : outcome;
  }
  async function takeTurn(): Promise<Sent | undefined> {
    const sent = before && (await before.lastSent);
    if (!isLatest()) return sent;
    const outcome = sent?.value === value ? sent.outcome : await outcomeOfRequest(choice.send);
    if (outcome.status !== 'unknown' || !isLatest()) return { value, outcome };
    const confirmed = await confirm();
    return { value, outcome: confirmed.status === 'unknown' ? outcome : confirmed };
  }
  turn.lastSent = takeTurn();
  const sent = await turn.lastSent;
  if (!sent || !isLatest()) return { status: 'replaced' };
  latestTurns.delete(subject);
  turn.hide?.();
  return sent.outcome as SaveOutcome<Payload>;
}
