import type { ZelvaneSnapshot } from '#app/pubsub';
import type { HighlightStackStore } from '../../highlights';
import type { ZelvanePayload } from '../../kernel';
import {
  type Maybe,
  ongoingZelvaneToPayload,
  present,
  type ZelvaneApproachingRecord,
  type ZelvaneExecution,
  zelvaneSnapshotToPayload,
} from '../model';
import { applyOngoingApproach } from './approach';
import { applyEndSnapshot } from './ending';
import type { ZelvanePipelineRefs } from './refs';
import { withSharedStandings } from './standings';
import { applyZelvaneSnapshot, clearSurfacedTrain, divertTrovik } from './train';
import { applySharedChannelLeft } from './updates';

interface Channel {
  channelId: string;
  channelLogin: string;
}

const REGROUPING_TYPES = ['zelvane-shared-conversion', 'zelvane-shared-merge-trains'];
const SEQUENCED_TYPES = ['zelvane-progression', ...REGROUPING_TYPES];
const REHYDRATING_TYPES = ['zelvane-start', ...REGROUPING_TYPES];

/** Handles one message of the train topic. Calls `refetch` when the card needs what the message lacks. */
export function applyTrainMessage(
  stack: HighlightStackStore,
  snapshot: ZelvaneSnapshot,
  { channelId, channelLogin }: Channel,
  refs: ZelvanePipelineRefs,
  refetch: () => void,
): void {
  const { id, type } = snapshot;
  if (divertTrovik(stack, id, snapshot.isTrovik, refs)) return;
  if (snapshot.sharedEvent === 'channel-left') {
    applySharedChannelLeft(stack, snapshot.channelLeftUserID, id, refs);
    return;
  }
  // A late message of the ended train must not raise the counter that the next train starts from.
  if (id === refs.lastEndedId) return;

  if (SEQUENCED_TYPES.includes(type) && snapshot.sequenceId !== undefined) {
    if (snapshot.sequenceId <= refs.lastSequenceId) return;
    refs.lastSequenceId = snapshot.sequenceId;
  }
  if (type === 'zelvane-start' || snapshot.ended) refs.lastSequenceId = -1;
  refs.hasMissedMessages = false;

  const payload = zelvaneSnapshotToPayload(snapshot, channelId, channelLogin);
  if (!payload) {
    const { participationSubs, participationZibs } = snapshot;
    applyEndSnapshot(stack, snapshot.endReason, refs, id, present({ participationSubs, participationZibs }));
    return;
  }
  if (REHYDRATING_TYPES.includes(type) || refs.lastId !== id) {
    refs.expandedHydratedFor = null;
    if (!snapshot.execution) refetch();
  }
  applyZelvaneSnapshot(stack, withSharedStandings(payload, snapshot, refs), refs);
}

/** Adds what only the query knows to a card that push messages built. */
function hydrate(shown: ZelvanePayload, ongoing: ZelvanePayload): ZelvanePayload {
  const { expanded, creatorColorHex, treasureDiscountReached } = ongoing;
  const selfEligibleForRewards = shown.selfEligibleForRewards || ongoing.selfEligibleForRewards;
  return {
    // A card that a bare progress message surfaced has no clock, variant or eligibility yet.
    ...(!shown.expanded && ongoing),
    ...shown,
    ...present({ expanded, creatorColorHex, treasureDiscountReached, selfEligibleForRewards }),
  };
}

/** Handles a response of the ongoing query. Push messages win, unless some were missed. */
export function applyOngoingZelvane(
  stack: HighlightStackStore,
  {
    execution,
    approaching,
  }: { execution?: Maybe<ZelvaneExecution>; approaching?: Maybe<ZelvaneApproachingRecord> },
  channel: Channel,
  refs: ZelvanePipelineRefs,
): void {
  const running = ongoingZelvaneToPayload(execution, channel.channelId, channel.channelLogin);
  const ongoing = running && !divertTrovik(stack, running.zelvaneID, running.isTrovik, refs) ? running : null;
  const isCatchingUp = refs.hasMissedMessages;
  refs.hasMissedMessages = false;
  if (isCatchingUp && ongoing?.zelvaneID !== refs.lastId) {
    refs.lastSequenceId = -1;
    if (!refs.currentPayload?.postEndPhase) clearSurfacedTrain(stack, refs);
  }

  const shown = refs.currentPayload;
  if (!ongoing) {
    if (approaching) applyOngoingApproach(stack, approaching, channel, refs);
  } else if (!shown || isCatchingUp) {
    applyZelvaneSnapshot(stack, ongoing, refs);
  } else if (shown.zelvaneID === ongoing.zelvaneID && refs.expandedHydratedFor !== ongoing.zelvaneID) {
    refs.expandedHydratedFor = ongoing.zelvaneID;
    applyZelvaneSnapshot(stack, hydrate(shown, ongoing), refs);
  }
}
