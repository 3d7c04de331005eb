import { useEffect } from 'react';
import { pictureInPicture } from '#app/player';
import { setCrashUiState } from '#app/telemetry';
import { type TheatreState, useTheatreStoreApi } from './store';

/** Crash reports name only the first open panel of this list. */
const PANELS = [
  ['dsaSheetOpen', 'dsa'],
  ['giftTarget', 'gift-target'],
  ['settingsOpen', 'settings'],
  ['moreMenuOpen', 'more-menu'],
  ['dropsOpen', 'drops'],
  ['extensionsOpen', 'extensions'],
  ['costreamersOpen', 'costreamers'],
  ['collaborationOpen', 'collaboration'],
  ['communityOpen', 'community'],
] as const;

type Panels = Pick<TheatreState, (typeof PANELS)[number][0]>;

export const crashTheatrePanel = (state: Panels): string =>
  PANELS.find(([panel]) => Boolean(state[panel]))?.[1] ?? 'none';

export const crashPlayerError = ({ playerError }: Pick<TheatreState, 'playerError'>): string =>
  playerError?.reason ?? 'none';

export const crashStateFromTheatre = (
  state: Panels & Pick<TheatreState, 'playbackState' | 'playerError'>,
) => ({
  theatrePanel: crashTheatrePanel(state),
  playback: state.playbackState,
  playerError: crashPlayerError(state),
});

/** Adds the theatre's state to crash reports. */
export function TheatreCrashStateBridge(): null {
  const store = useTheatreStoreApi();
  useEffect(() => {
    const tell = (state: TheatreState) => setCrashUiState(crashStateFromTheatre(state));
    tell(store.getState());
    return store.subscribe(tell);
  }, [store]);
  useEffect(() => {
    const tell = () => setCrashUiState({ pip: pictureInPicture.getState() });
    tell();
    const subscription = pictureInPicture.subscribe(tell);
    return () => subscription.remove();
  }, []);
  return null;
}
