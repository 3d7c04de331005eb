import { useControllerState } from '#app/platform';
import { adState } from '#app/player';
import { useTheatreSelector } from '#app/theatre-session';
import { useCastPlaybackState } from '../cast';
import { extensionPlaybackMode } from '../extensions/bridge';
import { ExtensionsSheet } from '../extensions/surfaces';
import { useTheatrePlayerControls } from '../video';

const isAdPlaying = () => adState.getState().playing;

export function TheatreExtensionsSheet() {
  const isOpen = useTheatreSelector((state) => state.extensionsOpen);
  const setOpen = useTheatreSelector((state) => state.setExtensionsOpen);
  const { isAudioOnly, isChatOnly } = useTheatrePlayerControls();
  const { isExternalPlayback } = useCastPlaybackState();
  const adPlaying = useControllerState(adState, isAdPlaying);
  const localMode = (isChatOnly && 'chat-only') || (isAudioOnly && 'audio-only') || 'video';
  const mode = extensionPlaybackMode(localMode, isExternalPlayback);
  return <ExtensionsSheet visible={isOpen} onClose={() => setOpen(false)} playback={{ mode, adPlaying }} />;
}
