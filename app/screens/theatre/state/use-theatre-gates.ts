import { useEffect, useMemo } from 'react';
import { useAnalytics } from '#app/platform';
import { useIsAdPlaying } from '#app/player';
import { deriveContentGate, getRestrictedContentLabelIDs } from '#app/screens/shared/content-gates';
import { useCompactPlayerFacts, useTheatreSelector, useTheatreStoreApi } from '#app/theatre-session';
import type { ControlsVisibility } from '../contracts';
import {
  gateDisplayType,
  goHomeFromGate,
  useAgeVerificationPresenting,
  useContentClassificationLabelsPubsub,
  useRevealOnGateCleared,
  useTheatreContentGates,
  useTheatreUiTracking,
} from '../gates';
import type { TheatreActions } from './use-theatre-actions';
import type { TheatreChannelState } from './use-theatre-channel';
import type { TheatreViewer } from './use-theatre-viewer';

interface TheatreGatesInput {
  channel: TheatreChannelState;
  viewer: TheatreViewer;
  controls: ControlsVisibility;
  actions: TheatreActions;
}

/** The gates that block the video, and their tracking. They belong to what the player has, live or not. */
export function useTheatreGates({ channel, viewer, controls, actions }: TheatreGatesInput) {
  const { gateSource, isLive } = channel;
  const { labels, policy } = gateSource;
  const gateAcknowledged = useTheatreSelector((state) => state.gateAcknowledged);
  const contentGate = deriveContentGate(policy);
  const labelIds = useMemo(() => labels?.map(({ id }) => id) ?? null, [labels]);
  const restrictedContentLabelIDs = useMemo(
    () => getRestrictedContentLabelIDs(labels, policy),
    [labels, policy],
  );
  useContentClassificationLabelsPubsub(channel.channelId, { loading: channel.isLoading });

  const decision = useTheatreContentGates({
    channelLogin: channel.login,
    adIsPlaying: useIsAdPlaying(),
    isAccountRestricted: viewer.isAccountRestricted,
    accountRestrictedReasonCode: viewer.accountRestrictedReasonCode,
    contentGate,
    restrictedContentLabelIDs,
    contentGateLabelIds: labelIds,
    requiredAge: gateSource.requiredAge,
    gateAcknowledged,
  });
  const { gateDecisionPending, storeAcknowledgement } = decision;

  const store = useTheatreStoreApi();
  const isRewound = useTheatreSelector((state) => state.dvrContent !== null);
  const { areGatesOutdated } = channel;
  // The service tells only the gates of a running stream. Those of an ended one's archive stay unknown.
  const isArchiveUnknown = isRewound && !isLive && areGatesOutdated;
  useEffect(() => {
    if (isArchiveUnknown) store.getState().setDvrContent(null);
  }, [store, isArchiveUnknown]);

  /** Whether there is nothing to ask for any more: the stream is over, and its archive isn't open. */
  const isOver = gateSource.resolved && !isLive && !isRewound;
  const isWithheld =
    isOver &&
    (areGatesOutdated || gateDecisionPending || decision.activeGate !== null || decision.ageGate.shouldGate);
  const activeGate = isOver && !viewer.isAccountRestricted ? null : decision.activeGate;
  const ageGate = useMemo(
    () => (isOver ? { ...decision.ageGate, shouldGate: false } : decision.ageGate),
    [isOver, decision.ageGate],
  );
  const ageVerificationPresenting = useAgeVerificationPresenting(channel.login, activeGate);
  const isGated = activeGate !== null || ageGate.shouldGate;
  const isCovered = isGated || channel.isLoadFailure;
  // Show the controls again once the gate has cleared.
  useRevealOnGateCleared(isGated, controls.show);

  const { trackUi, handleEnterPip, trackCclClick } = useTheatreUiTracking({
    analytics: useAnalytics(),
    channelId: channel.channelId,
    isLive,
    contentGateLabelIds: labelIds,
    category: channel.channel?.stream?.game?.name ?? null,
    gateResolved: gateSource.resolved,
    gateVisible: isGated,
    gateDisplayType: gateDisplayType(activeGate),
    isGuardianLimited: activeGate === 'guardianLimited',
  });
  const { isPictureInPicture } = useCompactPlayerFacts();
  useEffect(() => {
    if (isPictureInPicture) handleEnterPip();
  }, [isPictureInPicture, handleEnterPip]);

  return useMemo(
    () => ({
      activeGate,
      ageGate,
      ageVerificationPresenting,
      /** Whether a gate blocks the video. It may still be undecided, or blocked otherwise: see `useIsStreamBlocked`. */
      isGated,
      /** Whether the gate layer lies over the video: for a gate, or because the channel couldn't be loaded. */
      isCovered,
      /** True until it is known whether the video may play. */
      isUndecided: !gateSource.resolved || gateDecisionPending || areGatesOutdated,
      /** Whether the stream ended behind its gate. Nothing that the player still has of it may play. */
      isWithheld,
      storeAcknowledgement,
      goHome: () => goHomeFromGate(activeGate, trackCclClick, actions.leaveTheatre),
      trackUi,
      trackCclClick,
    }),
    [
      activeGate,
      ageGate,
      ageVerificationPresenting,
      isGated,
      isCovered,
      gateSource.resolved,
      gateDecisionPending,
      areGatesOutdated,
      isWithheld,
      storeAcknowledgement,
      trackUi,
      trackCclClick,
      actions,
    ],
  );
}

export type TheatreGates = ReturnType<typeof useTheatreGates>;
