import { StyleSheet, View } from 'react-native';
import { ClipCommentsButtonWithLiveUpdates, useClipCommentsIngress } from '#app/clips/comments';
import { useOpenSheet } from '#app/components';
import { usePlatformOrNull } from '#app/platform';
import { cardSheet, useCardLayout } from '../../card-kit';
import { useLocationAtMount } from '../../context';
import type { ClipRow } from './clip-row';

const CommentsSheet = cardSheet(async () => (await import('./comments-sheet')).CommentsSheet);

/** A clip's comments button. */
export function ClipComments({ row: { clip, container }, playing }: { row: ClipRow; playing: boolean }) {
  const { slug, broadcaster } = clip;
  const { isBeside } = useCardLayout();
  const screenName = useLocationAtMount();
  const openSheet = useOpenSheet();
  const comments = useClipCommentsIngress({
    clipSlug: slug,
    isCommentsEnabled: clip.isCommentsEnabled,
    broadcasterID: broadcaster?.id,
    broadcasterLogin: broadcaster?.login,
    viewerID: usePlatformOrNull()?.session.userId,
    hostCommentCount: clip.commentCount ?? 0,
    screenName,
    openSheet: (clipSlug, commentCount) =>
      openSheet(CommentsSheet, clipSlug, { clipSlug, commentCount, clip, container, screenName }),
  });
  if (comments.state === 'hidden' || !slug) return null;
  return (
    <View style={isBeside ? styles.commentsInRow : styles.commentsBlock}>
      <ClipCommentsButtonWithLiveUpdates
        clipSlug={slug}
        commentCount={comments.commentCount}
        state={comments.state}
        onPress={comments.open}
        playing={playing}
        screenName={screenName}
        cellName={broadcaster?.login}
        testID={`feed-clip-comments-${slug}`}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  commentsBlock: { marginBottom: -6 },
  // Levels the icon with those of the 40-point buttons beside it.
  commentsInRow: { marginTop: 6 },
});
