import { useIntl } from 'react-intl';
import { View } from 'react-native';
import { IconButton, IconMiniPlayerPause, IconPlay } from '#app/components';
import { castController as appCastController } from '#app/player';
import {
  type CastPlaybackController,
  resolveEffectiveIsPlaying,
  useCastPlaybackState,
  useSetPlaying,
} from '../cast';
import { messages } from './messages';

interface PlayPauseControlProps {
  isPlaying: boolean;
  isLoading?: boolean;
  isError?: boolean;
  onPlayPause(): void;
  color: string;
  castController?: CastPlaybackController;
  testID?: string;
}

const SIZE = 48;

export function PlayPauseControl({
  isPlaying,
  isLoading = false,
  isError = false,
  onPlayPause,
  color,
  castController = appCastController,
  testID = 'player-controls-play-pause',
}: PlayPauseControlProps) {
  const { formatMessage } = useIntl();
  const cast = useCastPlaybackState(castController);
  const setPlaying = useSetPlaying(castController);
  const showsPause = resolveEffectiveIsPlaying(cast, isPlaying);
  // The loading ring replaces the button.
  if (isLoading && !cast.isExternalPlayback) {
    return <View pointerEvents="none" style={{ width: SIZE, height: SIZE }} testID={`${testID}-loading`} />;
  }
  const Icon = showsPause ? IconMiniPlayerPause : IconPlay;
  return (
    <IconButton
      variant="overlay"
      size="large"
      icon={<Icon size={24} fillColor={color} />}
      accessibilityLabel={formatMessage(showsPause ? messages.pause : messages.play)}
      disabled={isError && !cast.isExternalPlayback}
      onPress={() => (cast.isReceiverSession ? setPlaying(!cast.castIsPlaying) : onPlayPause())}
      testID={testID}
    />
  );
}
