import { useCallback } from 'react';
import { useTrack } from '#app/platform';
import { trackUiInteraction } from '#app/telemetry';
import type { CandidateSort, CuratorRole } from '../data';

/** Outcomes of a rendering, which no tap causes. */
const AUTOMATIC_ACTIONS = [
  'clip_edit_success',
  'clip_rendering_took_too_long',
  'clip_rendering_failed',
] as const;

type CurationAction =
  | (typeof AUTOMATIC_ACTIONS)[number]
  | `${'add' | 'remove' | 'edit' | 'select' | 'swipe'}_clip`
  | `view_${'available' | 'recap'}`
  | `sort_${CandidateSort}`
  | `filter_${string}_${'on' | 'off'}`
  | `recap_${'saved' | 'deleted'}`
  | 'show_all_clips'
  | 'create_clips'
  | 'done'
  | 'close';

export type TrackClick = (action: CurationAction) => void;

export const filterTrackingAction = (role: CuratorRole, isOn: boolean): CurationAction =>
  `filter_${role.toLowerCase()}_${isOn ? 'on' : 'off'}`;

export function useCurationTracker(ingress: string | undefined): TrackClick {
  const track = useTrack();
  return useCallback(
    (action) =>
      trackUiInteraction(track, {
        screenName: 'recaps_curation',
        itemName: action,
        interaction: AUTOMATIC_ACTIONS.some((one) => one === action) ? 'auto' : 'tap',
        interactionMedium: ingress,
      }),
    [track, ingress],
  );
}
