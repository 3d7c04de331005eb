import { StyleSheet, View } from 'react-native';
import { CoreText } from '#app/components';
import { usePillStyle } from './pill-style';
import { useDvrScrubbing, useDvrSeekPreview } from './seek-preview';

/** Shows how far behind live a scrub points, in the middle of the video. */
export function DvrSeekPreviewLayer() {
  const isScrubbing = useDvrScrubbing();
  return (
    <View style={styles.layer} pointerEvents="none" aria-hidden testID="dvr-seek-preview-layer">
      {isScrubbing && <Preview />}
    </View>
  );
}

function Preview() {
  const { label } = useDvrSeekPreview();
  return (
    <View style={usePillStyle()} testID="dvr-seek-preview">
      <CoreText bold tabularNums color="overlay-alt">
        {label}
      </CoreText>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});
