/*
 * Plays the ending of a Trovik on its card, beat by beat, until the card is removed.
 * applyTrovikEnd picks the outro from the end reason and starts its first beat; each beat's timer
 * then starts the next one in the model's order. The breaker is kept in the refs rather than
 * passed along, so that one who arrives during the ending still reaches the later beats.
 */
import type { HighlightStackStore } from '../../highlights';
import {
  firstTrovikOutroBeat,
  isTrovikPreBreakPhase,
  nextTrovikEndingBeat,
  TROVIK_UNATTRIBUTED_BREAK_TIER,
  type TrovikHitEntry,
  type TrovikOutroBeat,
  type TrovikPayload,
  trovikBeatCanStillCredit,
  trovikBeatNeedsBreaker,
  trovikOutro,
} from '../model';
import { clearCalloutRow } from './callout-row';
import { applyTrovikPayload, withoutCallout } from './card';
import { countHit, hitFields, startTimer, type TrovikPipelineRefs } from './refs';

/** Names the breaker on the card. During the final hit, their hit is the callout too. */
function withBreaker(card: TrovikPayload, breaker: TrovikHitEntry | null): TrovikPayload {
  if (!breaker) return card;
  const named = { ...card, breakerDisplayName: breaker.displayName };
  return isTrovikPreBreakPhase(card.postEndPhase)
    ? { ...named, callout: breaker, calloutPhase: 'shown' }
    : named;
}

/** Plays a beat and those after it, then removes the card. */
function playTrovikEndingBeat(
  stack: HighlightStackStore,
  beat: TrovikOutroBeat | undefined,
  endReason: string | undefined,
  refs: TrovikPipelineRefs,
): void {
  const { current: card, outroBreaker: breaker } = refs;
  if (!card || !beat) {
    applyTrovikPayload(stack, null, refs);
    return;
  }
  const { phase, dwellMs } = beat;
  const playNext = () => playTrovikEndingBeat(stack, nextTrovikEndingBeat(phase), endReason, refs);
  // Without a breaker, the final swing is skipped at once: rewards follow the break directly, and
  // the burst ends 6000 ms sooner.
  if (trovikBeatNeedsBreaker(phase) && !breaker) {
    playNext();
    return;
  }
  // The break counts as one more hit even if nobody is known to have made it. A breaker adopted
  // later adds a name and a callout, but no second hit.
  if (isTrovikPreBreakPhase(phase)) countHit(refs, breaker?.tier ?? TROVIK_UNATTRIBUTED_BREAK_TIER);
  const ending = {
    ...withoutCallout(card),
    ...hitFields(refs),
    ...(endReason && { endReason }),
    postEndPhase: phase,
  };
  applyTrovikPayload(stack, withBreaker(ending, breaker), refs);
  startTimer(refs, 'postEndTimer', dwellMs, () => {
    // If another Trovik has taken the card, this ending must not go on.
    if (refs.current?.trovikID === card.trovikID) playNext();
  });
}

/** Starts the card's ending. The first end wins. */
export function applyTrovikEnd(
  stack: HighlightStackStore,
  endReason: string | undefined,
  breaker: TrovikHitEntry | null,
  refs: TrovikPipelineRefs,
): void {
  if (refs.current?.postEndPhase) return;
  // Hits still in the queue are dropped, so the breaking hit is the only one counted from here on.
  clearCalloutRow(refs);
  if (!refs.current) return;
  const outro = trovikOutro(endReason);
  // The expired outro has no beat that credits anyone, so it ignores a breaker even if the message
  // names one.
  refs.outroBreaker = outro === 'burst' ? breaker : null;
  playTrovikEndingBeat(stack, firstTrovikOutroBeat(outro), endReason, refs);
}

/** The breaking contribution can arrive after the end. It is credited if the ending hasn't passed that beat. */
export function adoptLateTrovikBreaker(
  stack: HighlightStackStore,
  trovikID: string,
  hit: TrovikHitEntry | undefined,
  refs: TrovikPipelineRefs,
): void {
  const card = refs.current;
  if (!hit || refs.outroBreaker || card?.trovikID !== trovikID) return;
  // In a burst this lets a hit in during the final hit and the break. From the final swing on, or
  // in an expired outro, it comes too late.
  if (!card.postEndPhase || !trovikBeatCanStillCredit(card.postEndPhase)) return;
  refs.outroBreaker = hit;
  // Updates the card within the current beat, whose timer runs on, so a late breaker doesn't shift
  // the ending.
  applyTrovikPayload(stack, withBreaker(card, hit), refs);
}
