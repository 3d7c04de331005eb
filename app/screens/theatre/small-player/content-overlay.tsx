import { StyleSheet, View } from 'react-native';
import {
  commonColors,
  IconComments,
  type IconComponent,
  IconVolumeMax,
  RemoteImage,
  useTheme,
} from '#app/components';
import type { PlayerMode } from '#app/theatre-session';

const ICONS: Partial<Record<PlayerMode, IconComponent>> = {
  'audio-only': IconVolumeMax,
  'chat-only': IconComments,
};

interface ContentOverlayProps {
  isTheatreDocked: boolean;
  playerMode: PlayerMode;
  previewImageURL: string | null | undefined;
}

/** Fills the mini player while it has no video of its own to show. */
export function AndroidMiniPlayerContentOverlay(props: ContentOverlayProps) {
  const { isTheatreDocked, playerMode, previewImageURL } = props;
  const { backgroundElevation1 } = useTheme().colors;
  if (!isTheatreDocked || playerMode === 'video') return null;
  const Icon = ICONS[playerMode];
  return (
    <View
      style={[styles.layer, { backgroundColor: previewImageURL ? commonColors.black : backgroundElevation1 }]}
      pointerEvents="none"
      aria-hidden
      testID="android-mini-player-content-overlay"
    >
      {previewImageURL ? (
        <RemoteImage
          source={{ uri: previewImageURL }}
          resizeMode="cover"
          style={styles.preview}
          testID="android-mini-player-preview"
        />
      ) : null}
      {Icon && (
        <View testID="android-mini-player-center-icon">
          <Icon size={24} fillColor={commonColors.white} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  preview: { ...StyleSheet.absoluteFill, opacity: 0.8 },
});
