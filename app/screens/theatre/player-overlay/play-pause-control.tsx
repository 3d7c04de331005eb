import { useCallback } from 'react';
import { useIntl } from 'react-intl';
import { View } from 'react-native';
import { IconButton, IconMiniPlayerPause, IconPlay } from '#app/components';
import { noop, useControllerState } from '#app/platform';
import {
  castController as appCastController,
  isCastReceiverSession,
  isExternalPlaybackSession,
} from '#app/player';
import { messages } from './messages';

type CastController = Pick<
  typeof appCastController,
  'getState' | 'getRoute' | 'subscribe' | 'isCastPlaying' | 'castPlay' | 'castPause'
>;

export interface CastPlaybackState {
  /** A receiver plays the stream by itself, and is told to play and pause. */
  isReceiverSession: boolean;
  /** The stream plays outside the phone, whichever way. */
  isExternalPlayback: boolean;
  castIsPlaying: boolean;
}

export function useCastPlaybackState(controller: CastController = appCastController): CastPlaybackState {
  const isReceiverSession = useCallback(() => isCastReceiverSession(controller), [controller]);
  const isExternalPlayback = useCallback(() => isExternalPlaybackSession(controller), [controller]);
  const castIsPlaying = useCallback(() => controller.isCastPlaying(), [controller]);
  return {
    isReceiverSession: useControllerState(controller, isReceiverSession),
    isExternalPlayback: useControllerState(controller, isExternalPlayback),
    castIsPlaying: useControllerState(controller, castIsPlaying),
  };
}

export const resolveEffectiveIsPlaying = (cast: CastPlaybackState, isPlaying: boolean): boolean =>
  cast.isReceiverSession ? cast.castIsPlaying : isPlaying;

interface PlayPauseControlProps {
  isPlaying: boolean;
  isLoading?: boolean;
  isError?: boolean;
  onPlayPause(): void;
  color: string;
  castController?: CastController;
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
      onPress={() => {
        if (!cast.isReceiverSession) return onPlayPause();
        // The controller reports the outcome through its state.
        (cast.castIsPlaying ? castController.castPause() : castController.castPlay()).catch(noop);
      }}
      testID={testID}
    />
  );
}
