import { type ReactNode, useContext } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useCardLayout } from '../../card-kit';
import { type ClipAsset, FS_LANDSCAPE_VIDEO_ASPECT, isPortraitAsset } from '../../model';
import { ClipPagerContext } from '../pager';
import { getClipMediaCenterOffset } from './media-offset';

/** A landscape video rests this far above the centre, clear of the text and the actions. */
const LANDSCAPE_LIFT = 70;

interface PagedMediaStageProps {
  isVertical: boolean;
  /** The video's aspect ratio, width by height. */
  aspect: number;
  itemHeight: number;
  /** Set to "box-none" for content that takes touches. */
  pointerEvents?: 'none' | 'box-none';
  children?: ReactNode;
}

/** The box of a video in a list of pages. A portrait video fills an upright page; any other is shown whole. */
export function PagedMediaStage({
  isVertical,
  aspect,
  itemHeight,
  pointerEvents = 'none',
  children,
}: PagedMediaStageProps) {
  const { listWidth, isBeside } = useCardLayout();
  const { shelfProgress, expandedVideoTop } = useContext(ClipPagerContext);
  const height = isVertical && !isBeside ? itemHeight : Math.min(itemHeight, listWidth / aspect);
  const width = isVertical && !isBeside ? listWidth : height * aspect;
  const resting = -Math.min(LANDSCAPE_LIFT, (itemHeight - height) / 2);

  const shift = useAnimatedStyle(() => {
    const progress = shelfProgress?.get() ?? 0;
    const offset = getClipMediaCenterOffset({
      isVertical,
      shelfProgress: progress,
      expandedVideoTop,
      landscapeRestingOffset: resting,
      landscapeExpandedOffset: resting + expandedVideoTop / 2,
    });
    // The shelf has already pushed the whole page down.
    return { transform: [{ translateY: offset - progress * expandedVideoTop }] };
  });
  return (
    <Animated.View pointerEvents={pointerEvents} style={[StyleSheet.absoluteFill, styles.centred, shift]}>
      <View pointerEvents={pointerEvents} style={{ width, height }}>
        {children}
      </View>
    </Animated.View>
  );
}

interface ClipStageProps {
  asset: ClipAsset | undefined;
  itemHeight: number;
  children?: ReactNode;
}

/** The box of a clip's video. */
export const ClipStage = ({ asset, ...props }: ClipStageProps) => (
  <PagedMediaStage
    isVertical={isPortraitAsset(asset)}
    aspect={asset?.aspectRatio || FS_LANDSCAPE_VIDEO_ASPECT}
    {...props}
  />
);

const styles = StyleSheet.create({ centred: { alignItems: 'center', justifyContent: 'center' } });
