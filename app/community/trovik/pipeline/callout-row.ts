/*
 * Plays queued callouts one at a time in the card's row: each is shown, dwells and fades, and an
 * empty queue leads back to the resting call to action. The state lives in the shared refs. A set
 * `calloutTimer` marks the row as busy, so advanceTrovikCallout can be called after every change
 * to the queue and does nothing until the row is free.
 */
import { clock } from '#app/platform';
import type { HighlightStackStore } from '../../highlights';
import {
  calloutDwellMs,
  isHitEntry,
  sameCalloutEntry,
  TROVIK_CALLOUT_FADE_MS,
  TROVIK_IDLE_CTA_DELAY_MS,
  TROVIK_RESTING_CALLOUT,
  type TrovikCalloutEntry,
  type TrovikPayload,
} from '../model';
import { applyTrovikPayload, withoutCallout } from './card';
import { cancelTimer, countHit, hitFields, startTimer, type TrovikPipelineRefs } from './refs';

export function clearCalloutRow(refs: TrovikPipelineRefs): void {
  cancelTimer(refs, 'calloutTimer');
  cancelTimer(refs, 'calloutRestTimer');
  refs.calloutQueue = [];
  refs.calloutTrovikID = null;
  refs.rowEmptiedAt = null;
}

/** The running card, unless its row is busy with a callout. */
const cardWithFreeRow = ({ current, calloutTimer }: TrovikPipelineRefs): TrovikPayload | null =>
  calloutTimer !== null || current?.postEndPhase ? null : current;

/** Shows the next queued callout if the row is free. */
export function advanceTrovikCallout(stack: HighlightStackStore, refs: TrovikPipelineRefs): void {
  const card = cardWithFreeRow(refs);
  if (!card) return;
  const entry = refs.calloutQueue.shift();
  if (!entry) {
    restTrovikCallout(stack, refs);
    return;
  }
  cancelTimer(refs, 'calloutRestTimer');
  // Must come before hitFields reads the refs, so that the card gets the new count together with
  // the callout.
  if (isHitEntry(entry)) countHit(refs, entry.tier);
  applyTrovikPayload(stack, { ...card, callout: entry, calloutPhase: 'shown', ...hitFields(refs) }, refs);
  // The entry has already left the queue, so only the hits behind it affect its dwell.
  const dwellMs = calloutDwellMs(entry, refs.calloutQueue.filter(isHitEntry).length);
  startTimer(refs, 'calloutTimer', dwellMs, () => fadeCallout(stack, entry, refs));
}

function fadeCallout(stack: HighlightStackStore, entry: TrovikCalloutEntry, refs: TrovikPipelineRefs): void {
  const card = refs.current;
  if (!card || !sameCalloutEntry(card.callout, entry)) {
    // The callout was replaced or the card is gone, so there is nothing to fade. Advancing from a
    // timer callback needs `calloutTimer` to be null again by then, or the row would still look
    // busy.
    advanceTrovikCallout(stack, refs);
    return;
  }
  applyTrovikPayload(stack, { ...card, calloutPhase: 'fading' }, refs);
  startTimer(refs, 'calloutTimer', TROVIK_CALLOUT_FADE_MS, () => {
    refs.rowEmptiedAt = clock().now();
    advanceTrovikCallout(stack, refs);
  });
}

/** Leaves the row empty for a moment after its last callout, then brings the call to action back. */
function restTrovikCallout(stack: HighlightStackStore, refs: TrovikPipelineRefs): void {
  const card = cardWithFreeRow(refs);
  if (!card) return;
  // Null means that no callout has faded since the row was cleared, so the call to action shows at
  // once. A clock that was set back gives 0, which keeps the wait from growing beyond the full
  // delay.
  const emptyForMs = refs.rowEmptiedAt === null ? Infinity : Math.max(0, clock().now() - refs.rowEmptiedAt);
  // A call to action that is already showing stays, so updates without hits don't blank it.
  if (emptyForMs >= TROVIK_IDLE_CTA_DELAY_MS || sameCalloutEntry(card.callout, TROVIK_RESTING_CALLOUT)) {
    cancelTimer(refs, 'calloutRestTimer');
    applyTrovikPayload(stack, { ...card, callout: TROVIK_RESTING_CALLOUT, calloutPhase: 'shown' }, refs);
    return;
  }
  applyTrovikPayload(stack, withoutCallout(card), refs);
  // The running timer already ends at the right moment: `rowEmptiedAt` changes only after another
  // callout was shown, and showing one cancels this timer.
  if (refs.calloutRestTimer !== null) return;
  startTimer(refs, 'calloutRestTimer', TROVIK_IDLE_CTA_DELAY_MS - emptyForMs, () =>
    restTrovikCallout(stack, refs),
  );
}
