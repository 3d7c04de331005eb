import { StyleSheet, View } from 'react-native';
import { CoreImage, useTheme } from '#app/components';
import { RestrictedNotice } from '#app/screens/shared/content-gates';
import { MutedLivePreview } from '#app/screens/shared/live-preview';
import { isVerticalOnlyThumbnail, ThumbnailPicture, useRowThumbnail } from '#app/screens/shared/media-cards';
import type { CategoryLiveStream } from './use-category-streams';

const BLUR_RADIUS = 20;

interface CardThumbnailProps {
  stream: CategoryLiveStream;
  previewActive: boolean;
  blurred: boolean;
  testID: string;
}

/** A live card's media: the thumbnail, the preview above it, and the blur over mature content. */
export function CardThumbnail({ stream, previewActive, blurred, testID }: CardThumbnailProps) {
  const { colors } = useTheme();
  return (
    <View pointerEvents="none" style={StyleSheet.absoluteFill}>
      <ThumbnailPicture source={useRowThumbnail(stream)} testID={testID} />
      {previewActive && (
        <MutedLivePreview
          login={stream.broadcaster.login}
          latencyName="BrowseLiveCardVideo"
          resizeMode={isVerticalOnlyThumbnail(stream) ? 'cover' : 'contain'}
          testID={`${testID}-preview`}
        />
      )}
      {blurred && !!stream.previewImageURL && (
        // Opaque, so that the sharp thumbnail never shows while the blurred one loads.
        <View
          style={[StyleSheet.absoluteFill, { backgroundColor: colors.backgroundElevation1 }]}
          testID={`${testID}-content-blur`}
        >
          <CoreImage
            src={stream.previewImageURL}
            alt=""
            blurRadius={BLUR_RADIUS}
            style={StyleSheet.absoluteFill}
          />
          <RestrictedNotice />
        </View>
      )}
    </View>
  );
}
