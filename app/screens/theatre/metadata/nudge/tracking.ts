/*
 * Turns visibility changes of the callout into tracking events. The store decides whether a change
 * really starts or ends a display, and an event is sent only when it returns one, so repeated
 * calls with the same value add nothing. The end event's interaction is the reason that the store
 * settled on.
 */
import { useMemo } from 'react';
import { useLatestRef, useTrack } from '#app/platform';
import { THEATRE_SCREEN_NAME } from '#app/telemetry';
import { type Display, type UserEndReason, useRecommendedFollowsStore } from './store';

const RECOMMENDED_FOLLOWS_CALLOUT_ITEM_NAME = 'recommended_follows_callout';

export interface CalloutTracking {
  onDisplayChange(visible: boolean, unmounting?: boolean): void;
  /** Names the viewer's action as the reason why the current display ends. */
  setUserEndReason(reason: UserEndReason): void;
}

/** Tracks each display of the callout and how it ended. The functions are stable. */
export function useRecommendedFollowsCalloutTracking(options: {
  surface: string;
  sessionId: string | null;
}): CalloutTracking {
  // Read through a ref, so that the memoized functions keep their identity yet use the current
  // surface, session and tracker. If they changed, the popover's cleanup would run and end a
  // display too early.
  const latest = useLatestRef({ ...options, track: useTrack() });
  return useMemo(() => {
    const { beginDisplay, endDisplay, setPendingEndReason } = useRecommendedFollowsStore.getState();
    function track(interaction: string, { channelID, variant }: Display): void {
      latest.current.track('ui_interaction', {
        interaction,
        screen_name: THEATRE_SCREEN_NAME,
        location: latest.current.surface,
        item_name: RECOMMENDED_FOLLOWS_CALLOUT_ITEM_NAME,
        interaction_content: variant,
        channel_id: channelID,
      });
    }
    return {
      onDisplayChange(visible, unmounting = false) {
        if (visible) {
          const display = beginDisplay();
          if (display) track('display', display);
        } else {
          // Passing the session id also marks this theatre as served, which stops a second nudge
          // in it.
          const ended = endDisplay(unmounting, latest.current.sessionId);
          if (ended) track(ended.endWith, ended);
        }
      },
      setUserEndReason: setPendingEndReason,
    };
  }, [latest]);
}
