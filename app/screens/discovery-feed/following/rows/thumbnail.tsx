import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { ChannelStatusIndicator, CoreText, GradientScrim, type GradientStops } from '#app/components';
import { type StreamPreviews, ThumbnailPicture, useRowThumbnail } from '#app/screens/shared/media-cards';

const BLUR_RADIUS = 20;
const SCRIM: GradientStops = [
  [0, 0],
  [1, 0.6],
];

interface FollowingRowThumbnailProps extends StreamPreviews {
  /** The viewer count as text; empty for none. */
  viewers: string;
  isBlurred?: boolean;
  onSettled?: () => void;
  testID?: string;
}

/** A stream's preview in 16:9, with its viewer count. */
export const FollowingRowThumbnail = memo(function FollowingRowThumbnail({
  viewers,
  isBlurred,
  onSettled,
  testID,
  ...previews
}: FollowingRowThumbnailProps) {
  return (
    <View style={styles.frame} testID={testID}>
      <ThumbnailPicture
        source={useRowThumbnail(previews)}
        blurRadius={isBlurred ? BLUR_RADIUS : undefined}
        onSettled={onSettled}
        testID={testID}
      />
      {!!viewers && (
        <View aria-hidden style={styles.overlay}>
          <GradientScrim stops={SCRIM} />
          <View style={styles.viewers}>
            <ChannelStatusIndicator testID={testID && `${testID}-live`} />
            <CoreText type="caption" bold color="overlay">
              {viewers}
            </CoreText>
          </View>
        </View>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  frame: { width: '100%', aspectRatio: 16 / 9, borderRadius: 4, overflow: 'hidden' },
  overlay: {
    position: 'absolute',
    start: 0,
    end: 0,
    bottom: 0,
    height: '50%',
    justifyContent: 'flex-end',
    pointerEvents: 'none',
  },
  viewers: { flexDirection: 'row', alignItems: 'center', gap: 4, paddingHorizontal: 6, paddingBottom: 4 },
});
