import { clock } from '#app/platform';
import type { ZelvaneSnapshot } from '#app/pubsub';
import type { HighlightStackStore } from '../../highlights';
import {
  enqueueTrovikCallout,
  type OngoingExecution,
  ongoingTrovikToPayload,
  TROVIK_INTRO_CALLOUTS,
  trovikBreakerFromSnapshot,
  trovikDamageState,
  trovikSnapshotHits,
} from '../model';
import { advanceTrovikCallout, clearCalloutRow } from './callout-row';
import { applyTrovikPayload } from './card';
import { adoptLateTrovikBreaker, applyTrovikEnd } from './ending';
import { abandonEnding, hitFields, NO_SEQUENCE_ID, type TrovikPipelineRefs } from './refs';

/** Whether a snapshot is of the Trovik, and newer than those before it. The topic carries ordinary trains too. */
function admitSnapshot({ id, isTrovik, type, ended, sequenceId }: ZelvaneSnapshot, refs: TrovikPipelineRefs) {
  if (isTrovik) refs.trovikTrainId = id;
  if (id !== refs.trovikTrainId) return false;
  if (sequenceId !== undefined && sequenceId <= refs.lastSequenceId) return false;
  // A late hit of the ended Trovik must not raise the counter that the next one starts from.
  if (id === refs.endedTrovikID) return true;
  refs.lastSequenceId =
    ended || type === 'zelvane-start' ? NO_SEQUENCE_ID : (sequenceId ?? refs.lastSequenceId);
  return true;
}

/** Folds one push message into the card. */
export function applyTrovikSnapshot(
  stack: HighlightStackStore,
  snapshot: ZelvaneSnapshot,
  channelID: string,
  refs: TrovikPipelineRefs,
  channelLogin?: string,
): void {
  const { id } = snapshot;
  if (snapshot.ended) refs.endedExecutionID = id;
  if (!admitSnapshot(snapshot, refs)) return;
  if (snapshot.ended) {
    refs.endedTrovikID = id;
    applyTrovikEnd(stack, snapshot.endReason, trovikBreakerFromSnapshot(snapshot), refs);
    return;
  }
  const hits = trovikSnapshotHits(snapshot);
  const card = refs.current;
  const ownCard = card?.trovikID === id ? card : null;
  if (id === refs.endedTrovikID || ownCard?.postEndPhase) {
    adoptLateTrovikBreaker(stack, id, hits.at(-1), refs);
    return;
  }

  if (refs.calloutTrovikID !== id) {
    clearCalloutRow(refs);
    refs.calloutTrovikID = id;
    if (snapshot.type === 'zelvane-start') refs.calloutQueue = [...TROVIK_INTRO_CALLOUTS];
  }
  const expiresAt = snapshot.expiresAt ?? card?.expiresAt;
  applyTrovikPayload(
    stack,
    {
      trovikID: id,
      channelID,
      ...(channelLogin && { channelLogin }),
      damageState: trovikDamageState(snapshot.trovikDeteriorationStage ?? card?.damageState),
      ...(expiresAt && { expiresAt }),
      ...(ownCard?.callout && { callout: ownCard.callout, calloutPhase: ownCard.calloutPhase }),
      ...hitFields(refs),
    },
    refs,
  );
  refs.calloutQueue = hits.reduce(enqueueTrovikCallout, refs.calloutQueue);
  advanceTrovikCallout(stack, refs);
}

/**
 * Seeds the card from the ongoing query. To a card that a message has brought it adds the time left and the damage, which
 * messages may leave out. It never brings back a Trovik whose end overtook the response.
 */
export function seedOngoingTrovik(
  stack: HighlightStackStore,
  execution: OngoingExecution | null | undefined,
  channelID: string,
  refs: TrovikPipelineRefs,
  channelLogin?: string,
): void {
  const payload = ongoingTrovikToPayload(execution, channelID, channelLogin, clock().now(), refs.hitNonce);
  if (!payload || payload.trovikID === refs.endedTrovikID || payload.trovikID === refs.endedExecutionID)
    return;
  const { current } = refs;
  if (current) {
    const { trovikID, damageState, expiresAt } = payload;
    if (current.trovikID === trovikID && !current.postEndPhase)
      applyTrovikPayload(stack, { ...current, damageState, ...(expiresAt && { expiresAt }) }, refs);
    return;
  }
  refs.trovikTrainId = payload.trovikID;
  applyTrovikPayload(stack, payload, refs);
}

/** Cancels everything and removes the card. The hit and view counters go on. */
export function resetTrovikPipeline(stack: HighlightStackStore, refs: TrovikPipelineRefs): void {
  abandonEnding(refs);
  clearCalloutRow(refs);
  applyTrovikPayload(stack, null, refs);
  refs.trovikTrainId = null;
  refs.endedTrovikID = null;
  refs.endedExecutionID = null;
  refs.lastSequenceId = NO_SEQUENCE_ID;
}
