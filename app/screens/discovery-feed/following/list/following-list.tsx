import {
  type ReactElement,
  type ReactNode,
  type Ref,
  type RefObject,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { FlatList, type NativeScrollEvent, type NativeSyntheticEvent, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import {
  PullToRefresh,
  type PullToRefreshProps,
  useSteadyRows,
  VerticalDragArea,
  type VerticalDragHandlers,
} from '#app/components';
import { FollowingFirstViewportProvider, useFollowingTabImpressions } from '../impressions';
import { FOLLOWING_HORIZONTAL_PADDING } from '../layout';
import { Cell } from './cell';
import { CONTENT_TOP_INSET, createListGeometry } from './geometry';

const CONTENT_BOTTOM_INSET = 24;

export interface FollowingTabCell {
  id: string;
  element: ReactNode;
}

/** How the feed takes part in the tab's scrolling. */
export interface FollowingScrollProps {
  scrollRef?: Ref<{ scrollToOffset(to: { offset: number; animated?: boolean }): void }>;
  onScrollOffset?(y: number): void;
  /** While this holds a number, the list stays at that offset. */
  feedPinOffsetRef?: RefObject<number | null>;
  /** The stories shelf's drag, which runs together with the list's own scrolling. */
  shelfGesture: VerticalDragHandlers;
}

interface FollowingListProps extends FollowingScrollProps {
  /** The list's entries, which are virtualised. */
  cells: readonly FollowingTabCell[];
  /** Entries below `cells` that stay mounted, since they hold an ad or a load in progress. */
  keptCells: readonly FollowingTabCell[];
  /** The message that fills the list when there are no cells. */
  status: ReactElement | null;
  isVisible: boolean;
  pull: PullToRefreshProps;
}

export function FollowingList(props: FollowingListProps) {
  const { cells, keptCells, status, isVisible, pull, onScrollOffset, feedPinOffsetRef } = props;
  const { bottom } = useSafeAreaInsets();
  const impressions = useFollowingTabImpressions(isVisible);
  const [geometry] = useState(createListGeometry);
  useLayoutEffect(
    () => geometry.setOrder([...cells, ...keptCells].map(({ id }) => id)),
    [geometry, cells, keptCells],
  );

  // When another channel has moved to where the viewer aims, a tap would open that one. The list still scrolls.
  const steadyRows = useSteadyRows(cells.map(({ id }) => id));

  const list = useRef<FlatList<FollowingTabCell>>(null);
  useImperativeHandle(props.scrollRef, () => ({
    scrollToOffset: (to) => list.current?.scrollToOffset(to),
  }));

  function onScroll(event: NativeSyntheticEvent<NativeScrollEvent>): void {
    const offset = event.nativeEvent.contentOffset.y;
    onScrollOffset?.(offset);
    const pin = feedPinOffsetRef?.current ?? offset;
    if (pin !== offset) list.current?.scrollToOffset({ offset: pin, animated: false });
    geometry.setViewport({ offset });
    impressions.onScroll(event);
  }

  const renderCell = ({ id, element }: FollowingTabCell, index: number) => (
    <Cell key={id} id={id} takesTaps={index < steadyRows} geometry={geometry} impressions={impressions.api}>
      {element}
    </Cell>
  );

  return (
    <FollowingFirstViewportProvider value={impressions.firstViewport}>
      <VerticalDragArea handlers={props.shelfGesture}>
        <FlatList
          ref={list}
          data={cells}
          renderItem={({ item, index }) => renderCell(item, index)}
          getItemLayout={(data, index) => {
            const id = data?.[index]?.id ?? '';
            return { index, offset: geometry.topOf(id) ?? 0, length: geometry.heightOf(id) };
          }}
          ListEmptyComponent={status ?? undefined}
          ListFooterComponent={
            <View>{keptCells.map((cell, index) => renderCell(cell, cells.length + index))}</View>
          }
          initialNumToRender={8}
          maxToRenderPerBatch={8}
          windowSize={5}
          refreshControl={<PullToRefresh {...pull} progressViewOffset={CONTENT_TOP_INSET} />}
          onLayout={(event) => {
            geometry.setViewport({ height: event.nativeEvent.layout.height });
            impressions.onLayout(event);
          }}
          onScroll={onScroll}
          scrollEventThrottle={16}
          showsVerticalScrollIndicator={false}
          contentContainerStyle={[styles.content, { paddingBottom: CONTENT_BOTTOM_INSET + bottom }]}
          testID="following-list"
        />
      </VerticalDragArea>
    </FollowingFirstViewportProvider>
  );
}

const styles = StyleSheet.create({
  content: { flexGrow: 1, paddingTop: CONTENT_TOP_INSET, paddingHorizontal: FOLLOWING_HORIZONTAL_PADDING },
});
