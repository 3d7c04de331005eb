/*
 * Renders the laid-out sections as one virtualized list whose items are either a section header or
 * a row of tiles. The parent supplies the finished items, the gap and the tile settings, and gets
 * back scroll events and the node of one focus target. Item sizes come from the layout code rather
 * than from measurement, so the heights in the styles must agree with it. Callbacks and style
 * objects are kept stable, because a new renderItem makes the list render its items again.
 */
import { LegendList, type LegendListRef } from '@legendapp/list/react-native';
import { memo, type Ref, useCallback, useMemo } from 'react';
import { type HostInstance, Platform, StyleSheet, View } from 'react-native';
import { Avatar, CoreText, spacing } from '#app/components';
import type { EmoteSection } from '../model';
import type { ScrollEvent } from './collapsing-picker-chrome';
import { EmoteTile, type TileSettings } from './emote-tile';
import { GRID_PADDING, type GridItem, gridItemHeight, HEADER_HEIGHT, ROW_HEIGHT } from './grid-layout';

const AVATAR_SIZE = 20;
/**
 * Rows are rendered up to three row heights beyond the visible area, so a short scroll finds them
 * ready.
 */
const DRAW_DISTANCE = 3 * ROW_HEIGHT;
// On the web, the list forwards unknown props to its DOM element.
const HOST_PROPS =
  Platform.OS === 'web'
    ? { 'data-testid': 'emote-grid' }
    : ({ testID: 'emote-grid', keyboardShouldPersistTaps: 'handled' } as const);

/**
 * Defined outside the component, so the list gets the same functions on every render.
 */
const keyOf = ({ key }: GridItem) => key;
const typeOf = ({ type }: GridItem) => type;

/**
 * The header is a single accessible element named by the title, so a screen reader doesn't stop at
 * the avatar and the text separately.
 */
const SectionHeader = ({ section: { id, title, avatarURL, ownerLogin } }: { section: EmoteSection }) => (
  <View
    accessible
    accessibilityRole="header"
    accessibilityLabel={title}
    style={styles.header}
    testID={`emote-section-${id}`}
  >
    {avatarURL ? (
      <Avatar
        src={avatarURL}
        alt={title}
        userLogin={ownerLogin}
        size={AVATAR_SIZE}
        testID={`emote-section-avatar-${id}`}
      />
    ) : null}
    <View style={styles.fill}>
      <CoreText type="caption" color="alt-2" bold numberOfLines={1} maxFontSizeMultiplier={1.5}>
        {title}
      </CoreText>
    </View>
  </View>
);

interface EmoteGridProps {
  items: readonly GridItem[];
  gap: number;
  tiles: TileSettings;
  contentInsetTop: number;
  /** The section whose first tile reports its node. */
  focusSectionKey: string | undefined;
  /**
   * The node is null when the tile gives it up, so the receiver must handle both cases.
   */
  reportFocusNode(sectionKey: string, node: HostInstance | null): void;
  onScroll(event: ScrollEvent): void;
  onScrollBeginDrag(event: ScrollEvent): void;
  listRef: Ref<LegendListRef>;
}

/**
 * memo skips a render only while every prop keeps its identity; a tiles object built anew on each
 * parent render would defeat it.
 */
export const EmoteGrid = memo(function EmoteGrid(props: EmoteGridProps) {
  const { gap, tiles, contentInsetTop, focusSectionKey, reportFocusNode } = props;
  // Adds the section's key to the bare node that a tile reports. With no focus section, nothing is
  // reported.
  const onFocusTargetReady = useCallback(
    (node: HostInstance | null) => focusSectionKey && reportFocusNode(focusSectionKey, node),
    [focusSectionKey, reportFocusNode],
  );
  const renderItem = useCallback(
    ({ item }: { item: GridItem }) => {
      const { section } = item;
      if (item.type === 'header') return <SectionHeader section={section} />;
      // The first emote is matched by object identity, so the rows must hold the section's own
      // emote objects, not copies. Only the row that contains it passes the callback on. Tile keys
      // are tokens, which must therefore be unique within a row.
      const focusTarget = section.id === focusSectionKey ? section.emotes[0] : null;
      return (
        <View style={[styles.row, { gap }]}>
          {item.emotes.map((emote) => (
            <EmoteTile
              key={emote.token}
              emote={emote}
              settings={tiles}
              onFocusTargetReady={emote === focusTarget ? onFocusTargetReady : undefined}
            />
          ))}
        </View>
      );
    },
    [gap, tiles, focusSectionKey, onFocusTargetReady],
  );
  // The top padding leaves room for chrome laid over the list, and the object changes only when
  // that height does.
  const inset = useMemo(() => ({ paddingTop: contentInsetTop }), [contentInsetTop]);
  // extraData carries renderItem so that a change of gap, tiles or focus section reaches rows
  // whose data is the same. With recycling off, a tile's state can't carry over to another emote.
  return (
    <LegendList
      {...HOST_PROPS}
      ref={props.listRef}
      style={styles.fill}
      contentContainerStyle={inset}
      data={props.items}
      keyExtractor={keyOf}
      getItemType={typeOf}
      getFixedItemSize={gridItemHeight}
      estimatedItemSize={ROW_HEIGHT}
      drawDistance={DRAW_DISTANCE}
      renderItem={renderItem}
      extraData={renderItem}
      recycleItems={false}
      maintainVisibleContentPosition={false}
      scrollEventThrottle={16}
      onScroll={props.onScroll}
      onScrollBeginDrag={props.onScrollBeginDrag}
    />
  );
});

/**
 * Header and row heights are fixed by the constants shared with grid-layout; change them there, or
 * the list's offsets no longer fit what is drawn.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  header: {
    height: HEADER_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s0100,
    paddingHorizontal: spacing.s0150,
  },
  row: { height: ROW_HEIGHT, flexDirection: 'row', alignItems: 'center', paddingHorizontal: GRID_PADDING },
});
