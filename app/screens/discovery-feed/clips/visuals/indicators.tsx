/*
 * Draws the overlays that lie on top of a clip's video: the play state, the double speed and a
 * failed playback. None of them holds state; the owner decides when each is rendered. The first
 * two let touches through to what lies beneath, while the failure box takes them for its retry
 * button.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  Button,
  CoreText,
  commonColors,
  defineMessages,
  IconMiniPlayerPause,
  IconPlay,
  loadFailureMessages,
  radii,
  StatusText,
} from '#app/components';
import { STATUS_PILL_SCRIM } from '../../model';

/**
 * The doubled apostrophe is ICU message syntax and shows as one.
 */
const messages = defineMessages({
  speed: { id: 'GN8WJy', defaultMessage: '2x' },
  failed: { id: 'Clip.failed', defaultMessage: "This clip couldn''t be played." },
});

export function ClipPlaybackIndicator({ playing, testID }: { playing: boolean; testID: string }) {
  // The icon stands for the state passed in, so `playing` shows the pause symbol.
  const Icon = playing ? IconMiniPlayerPause : IconPlay;
  // The outer view fills its parent just to centre the disc. Without `pointerEvents="none"` it
  // would catch touches across that whole area.
  return (
    <View pointerEvents="none" style={[StyleSheet.absoluteFill, styles.centred]} testID={testID}>
      <View style={[styles.centred, styles.disc]} testID={`${testID}-circle`}>
        <Icon size={20} fillColor={commonColors.white} />
      </View>
    </View>
  );
}

export function ClipSpeedIndicator({ testID }: { testID: string }) {
  return (
    <View pointerEvents="none" style={styles.speed} testID={testID}>
      <View style={styles.pill}>
        <CoreText bold color="overlay">
          {useIntl().formatMessage(messages.speed)}
        </CoreText>
      </View>
    </View>
  );
}

/**
 * With "box-none" the filling view ignores touches but its children don't, so the button works and
 * touches beside the box pass through.
 */
export function ClipFailure({ onRetry }: { onRetry(): void }) {
  const { formatMessage } = useIntl();
  return (
    <View pointerEvents="box-none" style={[StyleSheet.absoluteFill, styles.centred]}>
      <View style={[styles.centred, styles.failure]}>
        <StatusText color="overlay">{formatMessage(messages.failed)}</StatusText>
        <Button onPress={onRetry} testID="feed-clip-retry">
          {formatMessage(loadFailureMessages.retry)}
        </Button>
      </View>
    </View>
  );
}

const backgroundColor = STATUS_PILL_SCRIM;

/**
 * The disc is round because its radius of 25 is half its side of 50. The pill spans the full width
 * through `left` and `right`, and is centred by `alignItems`.
 */
const styles = StyleSheet.create({
  centred: { alignItems: 'center', justifyContent: 'center' },
  disc: { width: 50, height: 50, borderRadius: 25, backgroundColor },
  speed: { position: 'absolute', left: 0, right: 0, bottom: 32, alignItems: 'center' },
  pill: { paddingHorizontal: 14, paddingVertical: 6, borderRadius: radii.rounded, backgroundColor },
  failure: { gap: 12, padding: 16, borderRadius: radii.large, backgroundColor },
});
