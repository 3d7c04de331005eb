/*
 * Draws the comments of a clip, with their threads and paging, as one virtualized list. Store
 * data, the open threads and the blocked users are turned into flat items, and each item's kind
 * picks the row that renders it. Presses go from the rows through `actions`, which
 * `useListActions` keeps stable, to the callbacks of the parent. The scroll helpers share the list
 * ref and `items`, so an index they find is valid only for the array that the list got in the same
 * render.
 */
import { LegendList, type LegendListRef } from '@legendapp/list/react-native';
import { useCallback, useMemo, useRef } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { spacing } from '#app/components';
import {
  useClipCommentIds,
  useClipCommentReplyThreads,
  useClipCommentsByID,
  useClipCommentsError,
  useClipCommentsHasMore,
} from '../store';
import { buildClipCommentsListItems, type ClipCommentsListItem } from './items';
import { CommentRow, ToggleRow } from './rows';
import { LoadMoreRow } from './states';
import { type ListCallbacks, useListActions } from './use-list-actions';
import { useShowAnswered } from './use-show-answered';
import { useShowOwnComment } from './use-show-own-comment';
import { useClipCommentsViewability } from './viewability';

const THREAD_INDENT = 44;
const ESTIMATED_ROW_HEIGHT = 90;
/**
 * Comes to 540, so about six rows of the estimated height are drawn beyond the visible part.
 */
const DRAW_DISTANCE = 6 * ESTIMATED_ROW_HEIGHT;
/**
 * At 0 the paging row counts as viewable as soon as its edge shows, which is what asks for the
 * next page.
 */
const ANY_PART_VISIBLE = { itemVisiblePercentThreshold: 0 };
// A browser's list would pass this prop on to the DOM.
const NATIVE_PROPS = Platform.OS !== 'web' && ({ keyboardShouldPersistTaps: 'handled' } as const);

const styles = StyleSheet.create({
  list: { flex: 1 },
  content: { paddingTop: spacing.s0100, paddingBottom: spacing.s0200 },
  comment: { paddingTop: spacing.s0250 },
  reply: { paddingStart: THREAD_INDENT, paddingTop: 9 },
  toggle: { paddingStart: THREAD_INDENT },
});

const keyOf = (item: ClipCommentsListItem) => item.key;
const kindOf = (item: ClipCommentsListItem) => item.kind;

interface ClipCommentsListProps extends ListCallbacks {
  channelID: string;
  /** Whose comments and replies are left out. */
  blockedUserIDs: ReadonlySet<string>;
  nowMs: number;
  testID: string;
}

export function ClipCommentsList(props: ClipCommentsListProps) {
  // `callbacks` is a fresh object at each render, so it can't serve as a hook dependency.
  const { channelID, blockedUserIDs, nowMs, testID, ...callbacks } = props;
  const commentIds = useClipCommentIds();
  const commentsById = useClipCommentsByID();
  const repliesByCommentID = useClipCommentReplyThreads();
  const hasMore = useClipCommentsHasMore();
  // Only a failed further page counts here; with another error the paging row stays a spinner.
  const hasFailed = useClipCommentsError() === 'loadMore';
  const { expandedCommentIDs, answered, actions } = useListActions(callbacks);
  const onViewableItemsChanged = useClipCommentsViewability(callbacks);
  const items = useMemo(
    () =>
      buildClipCommentsListItems({
        commentIds,
        commentsById,
        repliesByCommentID,
        expandedCommentIDs,
        blockedUserIDs,
        hasMore,
      }),
    [commentIds, commentsById, repliesByCommentID, expandedCommentIDs, blockedUserIDs, hasMore],
  );
  const list = useRef<LegendListRef>(null);
  useShowOwnComment(list, items, actions.openThread);
  const showAnswered = useShowAnswered(list, items, answered);

  // Rows get booleans rather than the callbacks, so a parent that passes new functions at each
  // render doesn't force `renderItem` to change.
  const canPressAuthor = callbacks.onPressAuthor !== undefined;
  const canReply = callbacks.onReply !== undefined;
  // Its identity is also the list's `extraData`: a change in a dependency, such as `nowMs` or an
  // opened thread, redraws rows whose items are the same.
  const renderItem = useCallback(
    ({ item }: { item: ClipCommentsListItem }) => {
      // The paging item has no `commentID`, so this kind must return before the shared row props
      // are built.
      if (item.kind === 'load-more') {
        return (
          <LoadMoreRow hasFailed={hasFailed} onRetry={actions.retryLoadMore} testID={`${testID}-load-more`} />
        );
      }
      const row = { commentID: item.commentID, actions, listTestID: testID };
      if (item.kind === 'replies-toggle') {
        return (
          <View style={styles.toggle}>
            <ToggleRow {...row} isExpanded={expandedCommentIDs.has(item.commentID)} />
          </View>
        );
      }
      return (
        <View style={item.kind === 'comment' ? !item.isFirst && styles.comment : styles.reply}>
          <CommentRow
            {...row}
            channelID={channelID}
            nowMs={nowMs}
            canPressAuthor={canPressAuthor}
            canReply={canReply}
          />
        </View>
      );
    },
    [actions, canPressAuthor, canReply, channelID, expandedCommentIDs, hasFailed, nowMs, testID],
  );

  return (
    <View style={styles.list} testID={testID}>
      <LegendList
        ref={list}
        data={items}
        keyExtractor={keyOf}
        getItemType={kindOf}
        renderItem={renderItem}
        extraData={renderItem}
        estimatedItemSize={ESTIMATED_ROW_HEIGHT}
        drawDistance={DRAW_DISTANCE}
        recycleItems={false}
        viewabilityConfig={ANY_PART_VISIBLE}
        onViewableItemsChanged={onViewableItemsChanged}
        {...NATIVE_PROPS}
        {...showAnswered}
        style={styles.list}
        contentContainerStyle={styles.content}
      />
    </View>
  );
}
