import type { SourceGroup } from '#app/player';
import { corvalePrefersClassicStageSetting, writeNativeSetting } from '#app/settings';
import { type TheatreStage, useMaybeTheatreStoreApi } from '#app/theatre-session';
import type { TrackUi } from '../contracts';
import { sourceGroupIntentStore } from './source-groups';

const ITEM_NAMES: Record<SourceGroup, string> = {
  portrait: 'go_to_vertical_view',
  landscape: 'go_to_classic_view',
};

export interface VideoLayoutSwitchOptions {
  trackUi: TrackUi;
  surface: 'viewModeBar' | 'settingsSheet';
  /** The source group that is playing. */
  appliedGroup: SourceGroup;
  theatreStage: TheatreStage;
  canSetLandscapeGroup: boolean;
  splitViewEnabled?: boolean;
  casting?: boolean;
  onDismiss?(): void;
  onReturnToVertical?(): void;
}

/** Switches between a stream's two source groups, and the stage that belongs to each. */
export function useVideoLayoutSwitch(options: VideoLayoutSwitchOptions) {
  const { trackUi, surface, appliedGroup, theatreStage, splitViewEnabled = false } = options;
  const theatre = useMaybeTheatreStoreApi();
  const canSwitch = options.canSetLandscapeGroup && !options.casting;
  const checkedGroup = canSwitch ? appliedGroup : theatreStage === 'corvale' ? 'portrait' : 'landscape';
  const changesStage = !splitViewEnabled || !canSwitch || theatreStage === 'classic';

  function choose(group: SourceGroup, andThen?: () => void): void {
    const track = (subScreen: string, itemName: string, cellName?: string) =>
      trackUi({ interaction: 'tap', subScreen, itemName, ...(cellName && { cellName }) });
    if (surface === 'viewModeBar') track('chat', ITEM_NAMES[group]);
    const { intent, availableGroups, setIntent } = sourceGroupIntentStore.getState();
    // The applied group may differ from the last one requested.
    if (group === checkedGroup && (intent === group || !availableGroups.includes(intent))) return;
    if (surface === 'settingsSheet') track('player_settings', 'video_layout', ITEM_NAMES[group]);
    setIntent(group);
    writeNativeSetting(corvalePrefersClassicStageSetting, group === 'landscape');
    if (changesStage) theatre?.getState().setStagePreference(group === 'landscape' ? 'classic' : 'corvale');
    andThen?.();
    options.onDismiss?.();
  }

  return {
    checkedGroup,
    toVertical: () => choose('portrait', options.onReturnToVertical),
    toClassic: () => choose('landscape'),
  };
}
