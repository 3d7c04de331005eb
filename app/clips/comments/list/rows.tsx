/** The list's rows. Each reads its own comment from the store, so a change renders only the rows it touches. */
import { memo } from 'react';
import { EMPTY_THREAD, useClipComment, useClipCommentReplies } from '../store';
import { ClipCommentItem } from './comment-item';
import { RepliesToggle } from './replies-toggle';
import { RepliesFailedRow } from './states';
import type { ListActions } from './use-list-actions';

interface RowProps {
  commentID: string;
  actions: ListActions;
  listTestID: string;
}

interface CommentRowProps extends RowProps {
  channelID: string;
  nowMs: number;
  canPressAuthor: boolean;
  canReply: boolean;
}

/**
 * `memo` skips the render while the props are equal, which relies on `actions` being stable; a new
 * `nowMs` renders the comment rows again.
 */
export const CommentRow = memo(function CommentRow(props: CommentRowProps) {
  const { commentID, actions, channelID, nowMs, canPressAuthor, canReply, listTestID } = props;
  const comment = useClipComment(commentID);
  // Covers an id that has no comment in the store; the row then draws nothing.
  if (!comment) return null;
  return (
    <ClipCommentItem
      comment={comment}
      channelID={channelID}
      nowMs={nowMs}
      onPressAuthor={canPressAuthor ? (userID) => actions.pressAuthor(commentID, userID) : undefined}
      onReply={canReply ? actions.reply : undefined}
      testID={`${listTestID}-item-${commentID}`}
    />
  );
});

/**
 * Hands the toggle the number of replies still to load. With a `replyCount` of 12, 10 loaded ids
 * and a cursor, that is 2; with 12 loaded and a cursor still set, it is 1 and not 0, so the label
 * keeps offering more.
 */
export const ToggleRow = memo(function ToggleRow(props: RowProps & { isExpanded: boolean }) {
  const { commentID, actions, isExpanded, listTestID } = props;
  const totalCount = useClipComment(commentID)?.replyCount ?? 0;
  // `ids` includes the replies of blocked people, so the remaining count goes by what was loaded,
  // not by what is shown.
  const { ids, cursor, isLoading, hasError } = useClipCommentReplies(commentID) ?? EMPTY_THREAD;
  const testID = `${listTestID}-toggle-${commentID}`;
  return (
    <>
      {isExpanded && hasError && (
        <RepliesFailedRow onRetry={() => actions.retryReplies(commentID)} testID={`${testID}-failed`} />
      )}
      <RepliesToggle
        isExpanded={isExpanded}
        isLoading={isLoading}
        totalCount={totalCount}
        // The cursor decides what a press does; the reply count can be stale.
        remainingCount={cursor === null ? 0 : Math.max(1, totalCount - ids.length)}
        onPress={() => actions.toggleReplies(commentID)}
        testID={testID}
      />
    </>
  );
});
