import { useMemo } from 'react';
import { type AnalyticsProperties, useTrack } from '#app/platform';

export function trackCollaboratorListInteraction(
  track: (event: string, properties: AnalyticsProperties) => void,
  { collaboratorID }: { collaboratorID?: string | null },
): void {
  track('stagemate_client_collaborator_list_interaction', { target_channel_id: collaboratorID ?? '' });
}

/** Tracks presses on the button that opens the collaborator list, and on the list's rows. */
export function useCollaboratorListTracking() {
  const track = useTrack();
  return useMemo(() => {
    function rowPressed(collaboratorID?: string | null): void {
      trackCollaboratorListInteraction(track, { collaboratorID });
    }
    return { buttonPressed: () => rowPressed(null), rowPressed };
  }, [track]);
}
