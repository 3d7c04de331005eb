import { useTrack } from '#app/platform';
import { useChannelProfileAnalyticsLocation, useChannelProfileInteractionTracking } from '../../core';

export function useChannelProfileHomeTracking() {
  const track = useTrack();
  const location = useChannelProfileAnalyticsLocation();
  return {
    trackClick: useChannelProfileInteractionTracking(),
    trackImpression: (itemName: string) =>
      track('profile_shelf_impression', { item_name: itemName, location }),
  };
}
