import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { commonColors, radii } from '#app/components';
import { fsStyles, useCardLayout } from '../../card-kit';
import type { FeedContainerContext } from '../../context';
import { type FeedAdPlacementType, feedAdMediaHeight, slotAspectOf } from '../model';
import { type AdTexts, FeedAdMetadata } from './metadata';
import { FeedAdPill } from './pill';

interface FeedAdFrameProps extends AdTexts {
  container: FeedContainerContext;
  adType: FeedAdPlacementType;
  /** The creative's shape, as width by height, if it isn't the slot's. */
  aspect?: number;
  onPillPress?(): void;
  /** The content of the creative's box. */
  children?: ReactNode;
  testID: string;
}

/** An ad's row: a box with its text in a free-scrolling list, or a whole page without text in a paged one. */
export function FeedAdFrame({
  container,
  adType,
  aspect = slotAspectOf(adType),
  onPillPress,
  children,
  testID,
  ...texts
}: FeedAdFrameProps) {
  const { mediaWidth, viewportHeight, isBeside, chromeBottom } = useCardLayout();
  const { freeScroll, itemHeight } = container;
  const pill = (
    <FeedAdPill onPress={onPillPress} topInset={freeScroll ? 0 : chromeBottom} testID="feed-ad-pill" />
  );
  if (!freeScroll) {
    return (
      <View style={[styles.page, { height: itemHeight }]} testID={testID}>
        {children}
        {pill}
      </View>
    );
  }
  const height = feedAdMediaHeight(adType, mediaWidth, viewportHeight);
  // Beside its text, the box ends with the creative.
  const width = isBeside ? Math.min(mediaWidth, height * aspect) : mediaWidth;
  return (
    <View style={[styles.row, { height: itemHeight }]} testID={testID}>
      <View style={isBeside && styles.sideBySide}>
        <View style={[styles.media, { width, height }, isBeside && styles.rounded]}>
          {children}
          {pill}
        </View>
        <View style={isBeside && styles.beside}>
          <FeedAdMetadata {...texts} testID="feed-ad-text" />
        </View>
      </View>
      <View style={fsStyles.separatorRow}>
        <View style={fsStyles.separator} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { overflow: 'hidden', backgroundColor: commonColors.black },
  row: { justifyContent: 'space-between' },
  sideBySide: { flexDirection: 'row', alignItems: 'center', gap: 6, paddingHorizontal: 10 },
  // Lighter than the page, so that the box shows around a creative of another shape.
  media: { overflow: 'hidden', backgroundColor: commonColors.hintedGrey2 },
  rounded: { borderRadius: radii.large },
  beside: { flex: 1 },
});
