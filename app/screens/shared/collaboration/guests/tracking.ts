import { useMemo } from 'react';
import { type AnalyticsProperties, usePlatformOrNull } from '#app/platform';

export function trackCollaboratorListInteraction(
  track: (event: string, properties: AnalyticsProperties) => void,
  { collaboratorID }: { collaboratorID?: string | null },
): void {
  track('stagemate_client_collaborator_list_interaction', { target_channel_id: collaboratorID ?? '' });
}

/** Tracks presses on the button that opens the collaborator list, and on the list's rows. */
export function useCollaboratorListTracking() {
  const analytics = usePlatformOrNull()?.analytics;
  return useMemo(() => {
    function rowPressed(collaboratorID?: string | null): void {
      if (analytics) trackCollaboratorListInteraction(analytics.track, { collaboratorID });
    }
    return { buttonPressed: () => rowPressed(null), rowPressed };
  }, [analytics]);
}
