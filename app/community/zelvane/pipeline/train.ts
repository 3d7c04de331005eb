import { clock } from '#app/platform';
import type { HighlightStackStore } from '../../highlights';
import type { ZelvanePayload } from '../../kernel';
import { milestonesOf, present } from '../model';
import { removeApproachingHighlight } from './approach';
import { zelvaneCard, zelvaneHighlightID } from './highlight';
import { mergeTrain } from './merge';
import { cancelTimers, msUntil, NO_SHARED_PROGRESS, startTimer, type ZelvanePipelineRefs } from './refs';
import { trackSharedProgressSnapshots } from './standings';

/** How late the end message may be. Each update restarts the wait, so a fast device clock removes no running train. */
const END_GRACE_MS = 30_000;
/** Assumed for a train that hasn't said when it runs out. */
const UNKNOWN_TIME_LEFT_MS = 5 * 60_000;

export function showTrain(
  stack: HighlightStackStore,
  payload: ZelvanePayload,
  refs: ZelvanePipelineRefs,
): void {
  refs.lastId = payload.zelvaneID;
  refs.currentPayload = payload;
  stack.pushHighlight({
    ...zelvaneCard(payload, `zelvane-view-${refs.viewSeq}`),
    continues: refs.approachingId,
  });
}

export function clearSurfacedTrain(stack: HighlightStackStore, refs: ZelvanePipelineRefs): void {
  cancelTimers(refs, ['expirationTimer', 'postEndTimer', 'sharedLeavingTimer']);
  if (refs.lastId) stack.removeHighlight(zelvaneHighlightID(refs.lastId));
  refs.lastId = null;
  refs.currentPayload = null;
  refs.sharedProgress = NO_SHARED_PROGRESS;
  refs.conductorSources.clear();
}

export function resetPipeline(stack: HighlightStackStore, refs: ZelvanePipelineRefs): void {
  clearSurfacedTrain(stack, refs);
  removeApproachingHighlight(stack, refs);
  refs.approachingExpanded = null;
  refs.approachingCreatorColor = null;
  refs.approachingZelvaneType = null;
  refs.approachingSurfacedFor = null;
  refs.trovikTrainId = null;
  refs.expandedHydratedFor = null;
  refs.lastSequenceId = -1;
}

/** Whether an execution is a Trovik, which has a card of its own. Remembers the id: not every message says so. */
export function divertTrovik(
  stack: HighlightStackStore,
  id: string,
  isTrovik: boolean | undefined,
  refs: ZelvanePipelineRefs,
): boolean {
  if (isTrovik) refs.trovikTrainId = id;
  if (refs.trovikTrainId !== id) return false;
  if (refs.lastId === id) clearSurfacedTrain(stack, refs);
  return true;
}

/** Makes room for a new train, and returns what is known of it beforehand. */
function beginTrain(stack: HighlightStackStore, payload: ZelvanePayload, refs: ZelvanePipelineRefs) {
  const isAnnounced = refs.approachingId !== null && !payload.expanded;
  clearSurfacedTrain(stack, refs);
  refs.viewSeq++;
  return present({
    startSeenAt: payload.zelvaneStatus === 'started' ? clock().now() : null,
    sharedChatParticipantIDs: refs.sharedChatParticipantIDs,
    creatorColorHex: isAnnounced ? refs.approachingCreatorColor : null,
    zelvaneType: isAnnounced ? refs.approachingZelvaneType : null,
  });
}

/** Notes when the card's news arrived, for a card that is hidden and renders it later. */
function noteNews(train: ZelvanePayload, shown: ZelvanePayload | null): void {
  const now = clock().now();
  if (shown && train.level > shown.level) train.levelUpSeenAt = now;
  if (train.mergeJoiningChannels !== shown?.mergeJoiningChannels) train.mergeSeenAt = now;
  const reached = [...milestonesOf(train).keys()];
  train.milestonesSeenAt = {
    ...Object.fromEntries(reached.map((key) => [key, now])),
    ...shown?.milestonesSeenAt,
  };
}

/** Shows a train's card in place of any other, or updates it. */
export function applyZelvaneSnapshot(
  stack: HighlightStackStore,
  payload: ZelvanePayload,
  refs: ZelvanePipelineRefs,
  { clearSharedLeaving = false } = {},
): void {
  const { zelvaneID } = payload;
  if (divertTrovik(stack, zelvaneID, payload.isTrovik, refs)) return;
  const shown = refs.lastId === zelvaneID ? refs.currentPayload : null;
  if (!shown && refs.lastEndedId === zelvaneID) return;

  const train = mergeTrain(shown ?? beginTrain(stack, payload, refs), payload);
  noteNews(train, shown);
  if (clearSharedLeaving) delete train.sharedLeavingUserID;
  train.sharedProgressSnapshots = trackSharedProgressSnapshots(train, refs);
  showTrain(stack, train, refs);
  removeApproachingHighlight(stack, refs);

  if (train.postEndPhase) return;
  const timeLeftMs = msUntil(train.expiresAt) ?? UNKNOWN_TIME_LEFT_MS;
  startTimer(refs, 'expirationTimer', timeLeftMs + END_GRACE_MS, () => clearSurfacedTrain(stack, refs));
}
