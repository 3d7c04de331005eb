/*
 * Sends telemetry for presses in the playback settings.
 */
import { useTrack } from '#app/platform';
import { trackTheatreUiInteraction, type UiInteraction } from '#app/telemetry';

export const VIDEO_AUDIO_OPTIONS = 'broadcast_video_audio_options';

/** Tracks an interaction with the playback settings. */
export function useSettingsTracking() {
  const track = useTrack();
  return (interaction: Omit<UiInteraction, 'screenName' | 'subScreen'>): void => {
    // `subScreen` follows the spread, so the fixed value wins over one in `interaction`.
    trackTheatreUiInteraction(track, { ...interaction, subScreen: 'player_settings' });
  };
}
