import { useEffect, useMemo, useState } from 'react';
import { useIntl } from 'react-intl';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { LoadFailure, LoadingSpinner, StatusText } from '#app/components';
import type { ChromeScrollHandlers } from '#app/emotes/picker';
import { messages } from '../messages';
import { GIF_GAP, type GifItem, type GifSearchState, packColumns } from '../search';
import { GifTile } from './gif-tile';

const SIDE_INSET = 8;
const WIDE_WINDOW = 768;
/** The scroll position is kept in steps of this size, so most scroll events render nothing. */
const SCROLL_STEP = 96;
/** Tiles this near to the viewport are mounted, and an end this near requests the next page. */
const DRAW_DISTANCE = 3 * SCROLL_STEP;

function Footer({ search: { status, gifs, loadMore } }: { search: GifSearchState }) {
  const { formatMessage } = useIntl();
  return (
    <View style={styles.footer}>
      {status === 'loading' && <LoadingSpinner testID="gif-picker-loading" />}
      {status === 'complete' && gifs.length === 0 && (
        <StatusText color="alt-2">{formatMessage(messages.noResults)}</StatusText>
      )}
      {status === 'failed' && (
        <LoadFailure
          text={formatMessage(messages.loadFailed)}
          onRetry={loadMore}
          testID="gif-picker-failed"
        />
      )}
    </View>
  );
}

interface GifPickerGridProps {
  search: GifSearchState;
  chrome: ChromeScrollHandlers;
  animated: boolean;
  sendingId: string | null;
  /** Called with the chosen GIF. Must be stable. */
  onChoose(gif: GifItem): void;
}

/** GIFs in packed columns. Tiles overlap each other's rows, so the grid does its own windowing. */
export function GifPickerGrid({ search, chrome, animated, sendingId, onChoose }: GifPickerGridProps) {
  const { gifs, status, loadMore } = search;
  const [size, setSize] = useState({ width: 0, height: 0 });
  const [offset, setOffset] = useState(0);
  const columns = useWindowDimensions().width >= WIDE_WINDOW ? 4 : 2;
  const tileWidth = (size.width - 2 * SIDE_INSET - (columns - 1) * GIF_GAP) / columns;
  const { placed, contentHeight } = useMemo(
    () => packColumns(tileWidth > 0 ? gifs : [], columns, tileWidth),
    [gifs, columns, tileWidth],
  );
  const from = offset - chrome.chromeHeight - DRAW_DISTANCE;
  const to = offset + size.height + DRAW_DISTANCE;
  const needsMore = status === 'ready' && tileWidth > 0 && contentHeight < to;
  // biome-ignore lint/correctness/useExhaustiveDependencies: a page that doesn't fill the grid requests another.
  useEffect(() => {
    if (needsMore) loadMore();
  }, [needsMore, loadMore, gifs]);

  return (
    <ScrollView
      contentContainerStyle={[styles.content, { paddingTop: chrome.chromeHeight }]}
      onLayout={({ nativeEvent }) => setSize(nativeEvent.layout)}
      onScroll={(event) => {
        chrome.onScroll(event);
        setOffset(Math.round(event.nativeEvent.contentOffset.y / SCROLL_STEP) * SCROLL_STEP);
      }}
      onScrollBeginDrag={chrome.onScrollBeginDrag}
      scrollEventThrottle={16}
      keyboardShouldPersistTaps="handled"
      testID="gif-picker-grid"
    >
      <View style={{ height: contentHeight }}>
        {placed
          .filter(({ top, height }) => top + height > from && top < to)
          .map((tile) => (
            <GifTile
              key={tile.gif.id}
              {...tile}
              animated={animated}
              isSending={tile.gif.id === sendingId}
              onChoose={onChoose}
            />
          ))}
      </View>
      {(status !== 'complete' || gifs.length === 0) && <Footer search={search} />}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  content: { flexGrow: 1, paddingHorizontal: SIDE_INSET, paddingBottom: GIF_GAP },
  footer: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 8, paddingVertical: 12 },
});
