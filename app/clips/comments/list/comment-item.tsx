import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  Avatar,
  CoreInteractive,
  CoreText,
  defineMessages,
  formatCompactNumber,
  IconHeart,
  IconLike,
  IconVisibilityHidden,
  spacing,
  useMinimumHitArea,
} from '#app/components';
import { type ClipComment, resolveClipCommentVisibility } from '../model';
import { useIsClipCommentPending, useIsClipCommentRevealed, useRevealClipComment } from '../store';
import { CommentBody } from './comment-body';
import { CommentHeader } from './comment-header';
import { CommentItemLayout, CommentReplyButton } from './item-layout';

const AVATAR_SIZE = 32;
const REPLY_AVATAR_SIZE = 24;

const messages = defineMessages({
  downvoted: { id: 'ClipComments.downvoted', defaultMessage: 'Hidden because you downvoted it' },
  collapsed: { id: 'ClipComments.collapsed', defaultMessage: 'Hidden by the community' },
  show: { id: 'ClipComments.show', defaultMessage: 'Show' },
  hearted: { id: 'ClipComments.hearted', defaultMessage: 'Loved by the creator' },
  likes: {
    id: 'ClipComments.likes',
    defaultMessage:
      '{count, plural, one {# like} other {# likes}}{isLiked, select, true {, including yours} other {}}',
  },
});

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0100 },
  // A text by itself doesn't shrink on a phone.
  notice: { flexShrink: 1 },
  marks: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0150, marginStart: 'auto' },
  likes: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0050 },
});

function CommentMarks({
  comment: { isHeartedByCreator, isLikedByViewer, likeCount },
}: {
  comment: ClipComment;
}) {
  const intl = useIntl();
  return (
    <View style={styles.marks}>
      {isHeartedByCreator && (
        <IconHeart size={16} fillColor="textLive" title={intl.formatMessage(messages.hearted)} />
      )}
      {likeCount > 0 && (
        <View
          accessible
          accessibilityRole="image"
          accessibilityLabel={intl.formatMessage(messages.likes, {
            count: likeCount,
            isLiked: String(isLikedByViewer),
          })}
          style={styles.likes}
        >
          <IconLike size={16} fillColor={isLikedByViewer ? 'textLink' : 'textAlt2'} />
          <CoreText type="caption" color={isLikedByViewer ? 'link' : 'alt-2'}>
            {formatCompactNumber(intl, likeCount)}
          </CoreText>
        </View>
      )}
    </View>
  );
}

/** Stands in for a hidden comment's text. Only one that the community hid can be revealed. */
function HiddenNotice({ onReveal, testID }: { onReveal?(): void; testID: string }) {
  const { formatMessage } = useIntl();
  const hitArea = useMinimumHitArea();
  return (
    <View style={styles.line}>
      <IconVisibilityHidden size={16} fillColor="textAlt2" />
      <View style={styles.notice}>
        <CoreText color="alt-2">{formatMessage(onReveal ? messages.collapsed : messages.downvoted)}</CoreText>
      </View>
      {onReveal && (
        <CoreInteractive {...hitArea} onPress={onReveal} testID={`${testID}-reveal`}>
          <CoreText color="link" bold>
            {formatMessage(messages.show)}
          </CoreText>
        </CoreInteractive>
      )}
    </View>
  );
}

interface ClipCommentItemProps {
  comment: ClipComment;
  channelID: string;
  nowMs: number;
  onPressAuthor?(authorUserID: string): void;
  onReply?(comment: ClipComment): void;
  testID: string;
}

export function ClipCommentItem({
  comment,
  channelID,
  nowMs,
  onPressAuthor,
  onReply,
  testID,
}: ClipCommentItemProps) {
  const isPending = useIsClipCommentPending(comment.id);
  const isRevealed = useIsClipCommentRevealed(comment.id);
  const reveal = useRevealClipComment();
  const visibility = resolveClipCommentVisibility({ ...comment, isRevealed });
  const isVisible = visibility === 'visible';
  return (
    <CommentItemLayout
      leading={
        <Avatar
          size={comment.parentCommentID ? REPLY_AVATAR_SIZE : AVATAR_SIZE}
          alt=""
          src={comment.authorAvatarURL}
          userLogin={comment.authorLogin}
        />
      }
      header={
        <CommentHeader
          comment={comment}
          isByCreator={comment.authorID === channelID}
          nowMs={nowMs}
          onPressAuthor={onPressAuthor && (() => onPressAuthor(comment.authorID))}
          testID={testID}
        />
      }
      content={
        isVisible ? (
          <CommentBody comment={comment} />
        ) : (
          <HiddenNotice
            onReveal={visibility === 'hidden-by-community' ? () => reveal(comment.id) : undefined}
            testID={testID}
          />
        )
      }
      leadingAction={
        isVisible && (
          <>
            {onReply && (
              // The service doesn't know a pending comment's id, so it can't take replies yet.
              <CommentReplyButton
                onPress={isPending ? undefined : () => onReply(comment)}
                testID={`${testID}-reply`}
              />
            )}
            <CommentMarks comment={comment} />
          </>
        )
      }
      isDimmed={isPending}
      testID={testID}
    />
  );
}
