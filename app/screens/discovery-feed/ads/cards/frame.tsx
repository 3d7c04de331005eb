import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { commonColors, radii } from '#app/components';
import { fsStyles, useCardLayout } from '../../card-kit';
import type { FeedContainerContext } from '../../context';
import { type FeedAdPlacementType, feedAdMediaHeight } from '../model';
import { type AdTexts, FeedAdMetadata } from './metadata';
import { FeedAdPill } from './pill';

interface FeedAdFrameProps extends AdTexts {
  container: FeedContainerContext;
  adType: FeedAdPlacementType;
  onPillPress?(): void;
  /** The content of the creative's box. */
  children?: ReactNode;
  testID: string;
}

/** An ad's row: a box with its text in a free-scrolling list, or a whole page without text in a paged one. */
export function FeedAdFrame({
  container,
  adType,
  onPillPress,
  children,
  testID,
  ...texts
}: FeedAdFrameProps) {
  const { mediaWidth: width, viewportHeight, isBeside, chromeBottom } = useCardLayout();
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
  const height = feedAdMediaHeight(adType, width, viewportHeight);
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
  media: { overflow: 'hidden', backgroundColor: commonColors.hintedGrey1 },
  rounded: { borderRadius: radii.large },
  beside: { flex: 1 },
});
