import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { spacing } from '#app/components';
import { MobilePrivateCalloutQueue } from './queue';

const styles = StyleSheet.create({
  overlay: { ...StyleSheet.absoluteFill, alignItems: 'center' },
  queue: { width: '100%', maxWidth: 420 },
});

/** The callout queue over the top of a landscape video, clear of the captions and of the chat's buttons. */
export function LandscapeCalloutOverlay() {
  const { top } = useSafeAreaInsets();
  return (
    <View style={[styles.overlay, { paddingTop: top + spacing.s0100 }]} pointerEvents="box-none">
      <View style={styles.queue} pointerEvents="box-none" testID="landscape-callouts">
        <MobilePrivateCalloutQueue isLandscape />
      </View>
    </View>
  );
}
