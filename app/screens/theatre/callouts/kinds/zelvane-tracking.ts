import { useContext, useEffect } from 'react';
import { type CalloutEvent, PrivateCalloutVisibilityContext, useCalloutRuntime } from '#app/callouts';
import { type AnalyticsClient, useTrack } from '#app/platform';

type ChestEvent = CalloutEvent<'zelvane-rewards'>;
type ZelvaneChestAction = 'dismiss' | 'dismiss_after_open' | 'impression' | 'open' | 'share';

/** Sends one event for each reward. */
function trackZelvaneChest(
  track: AnalyticsClient['track'],
  event: ChestEvent,
  channelID: string,
  action: ZelvaneChestAction,
): void {
  for (const { rewardType, id, badgeID } of event.rewards) {
    if (!id) continue;
    track('zelvane_chest', {
      channel_id: channelID,
      train_id: event.zelvaneID,
      badge_id: (rewardType === 'BADGE' && badgeID) || null,
      emote_id: rewardType === 'EMOTE' ? id : null,
      zelvane_chest_session_id: event.id,
      action,
    });
  }
}

/** Sends a chest's impression once it is visible, and returns the tracker of the viewer's actions. */
export function useZelvaneChestTracking({
  channelID,
  event,
}: {
  channelID: string | undefined;
  event: ChestEvent;
}) {
  const track = useTrack();
  const runtime = useCalloutRuntime();
  const isVisible = useContext(PrivateCalloutVisibilityContext);
  useEffect(() => {
    if (!isVisible || !channelID || !runtime.mark('zelvaneChestImpressionFired')) return;
    trackZelvaneChest(track, event, channelID, 'impression');
    if (event.skipPrompt) trackZelvaneChest(track, event, channelID, 'open');
  }, [isVisible, channelID, track, runtime, event]);
  return (action: ZelvaneChestAction): void => {
    if (channelID) trackZelvaneChest(track, event, channelID, action);
  };
}
