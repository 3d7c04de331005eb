import { useAnalytics } from '#app/platform';
import { useChannelProfileAnalyticsLocation, useChannelProfileInteractionTracking } from '../../core';

export function useChannelProfileHomeTracking() {
  const analytics = useAnalytics();
  const location = useChannelProfileAnalyticsLocation();
  return {
    trackClick: useChannelProfileInteractionTracking(),
    trackImpression: (itemName: string) =>
      analytics.track('profile_shelf_impression', { item_name: itemName, location }),
  };
}
