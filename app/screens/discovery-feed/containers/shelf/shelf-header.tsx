import { StyleSheet, View } from 'react-native';
import { Avatar, CoreText, IconClip } from '#app/components';
import { useCardLayout } from '../../card-kit';
import type { FeedContainerProps } from '../../context/feed-context';
import { useRowAccessibilityTarget } from '../../focus';
import {
  type FeedNodeOf,
  getRecsExplanationSelection,
  isAllClips,
  shelfHeaderAccessory,
  shelfHeading,
} from '../../model';
import { HEADER_GAP, HEADER_TOP, SHELF_DEFAULT_LEADING_INSET, shelfHeaderHeight } from './metrics';
import { SkipShelfLink } from './skip-link';

export function ShelfHeader({
  node,
  container: { edge, index },
}: FeedContainerProps<FeedNodeOf<'FeedShelf'>>) {
  const { heading, subject } = shelfHeading(getRecsExplanationSelection(edge.explanation));
  const accessory = shelfHeaderAccessory(
    node.headerAccessory,
    subject !== undefined,
    isAllClips(node.items ?? []),
  );
  return (
    <View style={[styles.header, { height: shelfHeaderHeight(useCardLayout()) }]}>
      {accessory === 'avatar' && (
        <Avatar size={28} alt="" userLogin={subject?.login} src={subject?.profileImageUrl} />
      )}
      {accessory === 'clip_icon' && <IconClip size={20} />}
      <View ref={useRowAccessibilityTarget()} accessible={!!heading} tabIndex={-1} style={styles.heading}>
        {heading && (
          <CoreText type="heading" numberOfLines={1}>
            {heading.tokens.map((token) => (token.type === 'text' ? token.text : token.displayName)).join('')}
          </CoreText>
        )}
      </View>
      <SkipShelfLink itemPosition={index} />
    </View>
  );
}

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingTop: HEADER_TOP,
    paddingBottom: HEADER_GAP,
    paddingHorizontal: SHELF_DEFAULT_LEADING_INSET,
  },
  heading: { flex: 1, alignItems: 'flex-start' },
});
