/*
 * Decides what stands in for the feed's list: a loading placeholder, a failure with a retry, the
 * end-of-content message, or a wait for the next page. The states are tested in that order, so the
 * first that holds wins even if several flags are set. A shared predicate says whether there is a
 * status at all, and the component renders null when there is none.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { defineMessages, LoadingSpinner, PageLoadFailure } from '#app/components';
import { EndOfContentRow } from './end-of-content-card';
import { ClipsTabPlaceholder, GhostCards } from './ghosts';

const messages = defineMessages({
  failed: { id: 'Feed.errorTitle', defaultMessage: "The feed didn't load" },
});

/**
 * An empty list counts only while it isn't refreshing. With isEmpty and isRefreshing both true and
 * the other flags false, the result is false.
 */
export const hasFeedStatus = (
  loading: boolean,
  hasError: boolean,
  isEmpty: boolean,
  isRefreshing: boolean,
): boolean => loading || hasError || (isEmpty && !isRefreshing);

export interface FeedStatusProps {
  loading: boolean;
  hasError: boolean;
  isEmpty: boolean;
  isRefreshing: boolean;
  isEndOfContent: boolean;
  isClipsTab: boolean;
  /**
   * Sizes the failure message, whereas the Clips placeholders take listHeight.
   */
  cardItemHeight: number;
  listHeight: number;
  freeScrollActive: boolean;
  onErrorReload(): void;
  onEndOfContentReload?(): void;
  onEndOfContentBrowse?(): void;
}

/** Fills the page that the feed's first card would have, so that the message stands in its middle. */
function FeedLoadFailure({ onReload, itemHeight }: { onReload(): void; itemHeight: number }) {
  const { formatMessage } = useIntl();
  return (
    <View style={{ height: itemHeight }}>
      <PageLoadFailure text={formatMessage(messages.failed)} onRetry={onReload} testID="feed-error" />
    </View>
  );
}

/** Replaces a list that has nothing to show. */
export function FeedStatus(props: FeedStatusProps) {
  const { loading, hasError, isEmpty, isRefreshing } = props;
  if (!hasFeedStatus(loading, hasError, isEmpty, isRefreshing)) return null;
  // Tested before the error, so a retry shows the placeholder even if hasError is still set.
  if (loading) {
    // The Clips placeholder fills the area behind the spinner, which is drawn over it because it
    // comes later. The ghost cards instead share the column with the spinner and stand above it.
    return (
      <View style={styles.centred} testID="feed-loading">
        {props.isClipsTab ? (
          <View style={StyleSheet.absoluteFill}>
            <ClipsTabPlaceholder itemHeight={props.listHeight} />
          </View>
        ) : (
          <GhostCards />
        )}
        <LoadingSpinner delay={0} />
      </View>
    );
  }
  if (hasError) return <FeedLoadFailure onReload={props.onErrorReload} itemHeight={props.cardItemHeight} />;
  // Only an empty list that isn't refreshing gets this far, as loading and failure have returned
  // already.
  if (props.isEndOfContent) {
    return (
      <View style={styles.fill}>
        <EndOfContentRow
          freeScrollActive={props.freeScrollActive}
          onReload={props.onEndOfContentReload}
          onBrowse={props.onEndOfContentBrowse}
          fillHeight
        />
      </View>
    );
  }
  // The next page is on its way.
  return props.isClipsTab ? (
    <ClipsTabPlaceholder itemHeight={props.listHeight} />
  ) : (
    <View style={styles.centred} testID="feed-empty-live">
      <LoadingSpinner />
    </View>
  );
}

/**
 * The end-of-content card is positioned absolutely when it fills its parent, so the fill style's
 * flex gives it an area to cover.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  centred: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 12 },
});
