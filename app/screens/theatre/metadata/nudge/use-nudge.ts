import { useQuery } from '@apollo/client/react';
import { useEffect, useLayoutEffect, useMemo } from 'react';
import { graphql } from '#app/graphql';
import { useMaybeFlagBoolean, useViewerId } from '#app/platform';
import { useViewerStorage } from '#app/storage';
import {
  isDismissedStoreNative,
  isFollowNudgeDismissed,
  recommendedFollowsCalloutDismissed,
} from './dismissed';
import { buildFollowerEmoteUrls, followerEmoteIds, RECOMMENDED_FOLLOW_FOLLOWER_EMOTES_QUERY } from './emotes';
import { theatreSessionId, useRecommendedFollowsStore } from './store';
import { type CalloutTracking, useRecommendedFollowsCalloutTracking } from './tracking';
import { type FollowCalloutVariant, isEmoteCompositionVariant } from './variants';

const RECOMMENDED_FOLLOWS_CALLOUT_FLAG = 'Recommended-Follows-Client-Follow-Callout';

const RECOMMENDED_FOLLOW_NUDGE_QUERY = graphql(`
  query RecommendedFollowNudge($channelID: ID!) {
    user(id: $channelID) {
      id
      channel {
        id
        self {
          id
          recommendedFollowNudge {
            shouldShow
          }
        }
      }
    }
  }
`);

interface NudgeInputs {
  channelID: string | undefined;
  isFollowing: boolean;
  canFollow: boolean;
  /** Whether the follow button is where a callout can point at it. */
  canRender: boolean;
  afterInteractive: boolean;
  surface: string;
  /** An object that lives as long as the theatre: the nudge shows once for each. */
  sessionToken: object | null;
}

export interface RecommendedFollowNudge extends CalloutTracking {
  channelID: string;
  variant: FollowCalloutVariant;
  emoteUrls: readonly string[];
  /** Hides the callout in this theatre. */
  close(): void;
  /** Hides the callout of this channel for good. */
  dismiss(): void;
}

/** Whether the flag, the viewer and the service all allow a nudge for the channel. */
function useIsNudgeDue(inputs: NudgeInputs, sessionId: string | null): boolean {
  const { channelID = '', isFollowing, canFollow, canRender, afterInteractive } = inputs;
  const isEnabled = useMaybeFlagBoolean(RECOMMENDED_FOLLOWS_CALLOUT_FLAG, false);
  const hasShown = useRecommendedFollowsStore(
    (state) => sessionId !== null && state.shownForSession === sessionId,
  );
  const viewerId = useViewerId();
  const areDismissalsKnown =
    useViewerStorage(recommendedFollowsCalloutDismissed).isHydrated || isDismissedStoreNative();
  const isEligible =
    isEnabled &&
    channelID !== '' &&
    canFollow &&
    !isFollowing &&
    canRender &&
    afterInteractive &&
    !hasShown &&
    areDismissalsKnown &&
    !isFollowNudgeDismissed(channelID, viewerId);
  const { data } = useQuery(RECOMMENDED_FOLLOW_NUDGE_QUERY, {
    variables: { channelID },
    // The service decides again on each visit.
    fetchPolicy: 'no-cache',
    skip: !isEligible,
  });
  return isEligible && data?.user?.channel?.self?.recommendedFollowNudge?.shouldShow === true;
}

/** The callout that invites the viewer to follow, or null while none is due. */
export function useRecommendedFollowNudge(inputs: NudgeInputs): RecommendedFollowNudge | null {
  const { channelID = '', isFollowing, surface } = inputs;
  const sessionId = theatreSessionId(inputs.sessionToken);
  const tracking = useRecommendedFollowsCalloutTracking({ surface, sessionId });
  const isDue = useIsNudgeDue(inputs, sessionId);
  const viewerId = useViewerId();

  useEffect(() => {
    if (!isDue) return;
    useRecommendedFollowsStore.getState().syncPresentation(channelID);
    return () => withdraw(channelID);
  }, [isDue, channelID]);

  // A layout effect, so that the reason is set before the callout's cleanup ends the display.
  useLayoutEffect(() => {
    const { shown } = useRecommendedFollowsStore.getState();
    if (isFollowing && shown?.channelID === channelID) tracking.setUserEndReason('follow');
  }, [isFollowing, channelID, tracking]);

  const variant = useRecommendedFollowsStore((state) =>
    isDue && state.presentationKey === channelID ? state.variant : null,
  );
  const { data, loading } = useQuery(RECOMMENDED_FOLLOW_FOLLOWER_EMOTES_QUERY, {
    variables: { channelID },
    skip: !isEmoteCompositionVariant(variant),
  });
  const isWaitingForEmotes = loading && !data;

  return useMemo(() => {
    if (variant === null || isWaitingForEmotes) return null;
    return {
      ...tracking,
      channelID,
      variant,
      emoteUrls: buildFollowerEmoteUrls(followerEmoteIds(data)),
      close: () => withdraw(channelID),
      dismiss() {
        useRecommendedFollowsStore.getState().dismiss(channelID, viewerId);
        withdraw(channelID);
      },
    };
  }, [variant, isWaitingForEmotes, tracking, channelID, viewerId, data]);
}

/** Ends the channel's presentation, unless another theatre has taken the callout over. */
function withdraw(channelID: string): void {
  const { presentationKey, syncPresentation } = useRecommendedFollowsStore.getState();
  if (presentationKey === channelID) syncPresentation(null);
}
