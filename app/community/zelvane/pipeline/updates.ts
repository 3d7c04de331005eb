import type { ZelvaneConductorUpdate, ZelvaneRewardEligibility } from '#app/pubsub';
import type { HighlightStackStore } from '../../highlights';
import type { ZelvaneConductor, ZelvaneExpandedData, ZelvanePayload } from '../../kernel';
import { CONDUCTOR_SOURCES, ZELVANE_SHARED_LEAVING_DWELL_MS } from '../model';
import { startTimer, type ZelvanePipelineRefs } from './refs';
import { applyZelvaneSnapshot, resetPipeline, showTrain } from './train';

const isInitiator = (train: ZelvanePayload) => train.sharedInitiatorChannelID === train.channelID;

const withConductor = (conductors: readonly ZelvaneConductor[], update: ZelvaneConductorUpdate) =>
  CONDUCTOR_SOURCES.flatMap((source): ZelvaneConductor | [] => {
    const known = conductors.find((conductor) => conductor.source === source);
    if (source !== update.source) return known ?? [];
    const { displayName } = update;
    return {
      source,
      displayName,
      amount: update.amount ?? (known?.displayName === displayName ? known.amount : 0),
    };
  });

/**
 * Updates a channel's conductors. Each channel of a shared train has its own; the train's are those of its initiator.
 */
function expandedWithConductor(
  train: ZelvanePayload,
  expanded: ZelvaneExpandedData,
  update: ZelvaneConductorUpdate,
): ZelvaneExpandedData {
  const { channelID } = train;
  const conductors = withConductor(expanded.conductors, update);
  const isMultiChannel = train.isShared && channelID && expanded.sharedChannels.some(({ id }) => id);
  if (!isMultiChannel) return { ...expanded, conductors };
  const channels = expanded.sharedChannels.some(({ id }) => id === channelID)
    ? expanded.sharedChannels
    : [...expanded.sharedChannels, { id: channelID, displayName: '', conductors: [] }];
  return {
    ...expanded,
    ...(isInitiator(train) && { conductors }),
    sharedChannels: channels.map((channel) =>
      channel.id === channelID
        ? { ...channel, conductors: withConductor(channel.conductors, update) }
        : channel,
    ),
  };
}

export function applyConductorUpdate(
  stack: HighlightStackStore,
  update: ZelvaneConductorUpdate,
  refs: ZelvanePipelineRefs,
): void {
  const shown = refs.currentPayload;
  if (!shown) return;
  if (update.source) refs.conductorSources.add(update.source);
  const isKnownSource = CONDUCTOR_SOURCES.some((source) => source === update.source);
  const payload = {
    ...shown,
    topContributorDisplayName: update.displayName,
    participantCount: Math.max(shown.participantCount, refs.conductorSources.size),
    ...(shown.expanded &&
      isKnownSource && { expanded: expandedWithConductor(shown, shown.expanded, update) }),
  };
  applyZelvaneSnapshot(stack, payload, refs);
}

export function applyRewardEligibility(
  stack: HighlightStackStore,
  { zelvaneID, isEligibleForRewards }: ZelvaneRewardEligibility,
  refs: ZelvanePipelineRefs,
): void {
  const shown = refs.currentPayload;
  if (shown?.zelvaneID !== zelvaneID || shown.selfEligibleForRewards === isEligibleForRewards) return;
  applyZelvaneSnapshot(stack, { ...shown, selfEligibleForRewards: isEligibleForRewards }, refs);
}

export function applySharedChatParticipants(
  stack: HighlightStackStore,
  ids: string[] | null,
  refs: ZelvanePipelineRefs,
): void {
  refs.sharedChatParticipantIDs = ids;
  const shown = refs.currentPayload;
  if (!ids || !shown || shown.sharedChatParticipantIDs?.join() === ids.join()) return;
  showTrain(stack, { ...shown, sharedChatParticipantIDs: ids }, refs);
}

/** Shows for a while that this channel or the initiator has left. Then only the initiator keeps the train. */
export function applySharedChannelLeft(
  stack: HighlightStackStore,
  leavingId: string | undefined,
  trainID: string,
  refs: ZelvanePipelineRefs,
): void {
  const shown = refs.currentPayload;
  // A running timer is always the shown train's: a new train cancels it.
  if (!leavingId || shown?.zelvaneID !== trainID || refs.sharedLeavingTimer) return;
  if (leavingId !== shown.sharedInitiatorChannelID && leavingId !== shown.channelID) return;
  applyZelvaneSnapshot(stack, { ...shown, isShared: true, sharedLeavingUserID: leavingId }, refs);
  startTimer(refs, 'sharedLeavingTimer', ZELVANE_SHARED_LEAVING_DWELL_MS, () => {
    const train = refs.currentPayload;
    if (!train || train.postEndPhase) return;
    if (isInitiator(train)) applyZelvaneSnapshot(stack, train, refs, { clearSharedLeaving: true });
    else resetPipeline(stack, refs);
  });
}
