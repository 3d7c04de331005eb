import { StyleSheet, View } from 'react-native';
import {
  ClipCommentsButtonWithLiveUpdates,
  ClipCommentsSheetSlot,
  useClipCommentsIngress,
} from '#app/clips/comments';
import { usePlatformOrNull } from '#app/platform';
import { usePlayerTrackingStoreContextOrNull } from '#app/player';
import { CardSheetTheme, obstructCards, useCardLayout } from '../../card-kit';
import { useFeedServices, useLocationAtMount } from '../../context';
import type { ClipRow } from './clip-row';

/** A clip's comments button, and its sheet once that has been opened. */
export function ClipComments({ row: { clip, container }, playing }: { row: ClipRow; playing: boolean }) {
  const { slug, broadcaster } = clip;
  const { follows, tracking } = useFeedServices();
  const playerTracking = usePlayerTrackingStoreContextOrNull();
  const { isBeside } = useCardLayout();
  const screenName = useLocationAtMount();
  const comments = useClipCommentsIngress({
    clipSlug: slug,
    isCommentsEnabled: clip.isCommentsEnabled,
    broadcasterID: broadcaster?.id,
    broadcasterLogin: broadcaster?.login,
    viewerID: usePlatformOrNull()?.session.userId,
    hostCommentCount: clip.commentCount ?? 0,
    screenName,
    obstruct: obstructCards,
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
        commentsPresented={comments.isOpen}
        screenName={screenName}
        cellName={broadcaster?.login}
        testID={`feed-clip-comments-${slug}`}
      />
      {comments.isMounted && (
        <CardSheetTheme>
          <ClipCommentsSheetSlot
            clipSlug={slug}
            commentCount={comments.commentCount}
            channelID={broadcaster?.id ?? ''}
            channelDisplayName={broadcaster?.displayName ?? broadcaster?.login ?? ''}
            visible={comments.isOpen}
            onClose={comments.close}
            onCommentCount={comments.reportCommentCount}
            onFollowed={() => broadcaster && follows.set(broadcaster.id, true)}
            trackingSurface={{
              screenName,
              itemTrackingID: tracking.getItemTrackingId(container.edge),
              getPlaySessionID: () => playerTracking?.get().playSessionID,
              getFeedSessionID: () => tracking.getFeedAttribution(container.index).feed_session_id,
            }}
            testID="clip-comments"
          />
        </CardSheetTheme>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  commentsBlock: { marginBottom: -6 },
  // Levels the icon with those of the 40-point buttons beside it.
  commentsInRow: { marginTop: 6 },
});
