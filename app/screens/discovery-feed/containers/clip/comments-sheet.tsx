import { reportClipCommentCount } from '#app/clips/comments';
import { ClipCommentsSheetSlot } from '#app/clips/comments/sheet';
import type { HostedSheetProps } from '#app/components';
import { usePlayerTrackingStoreContextOrNull } from '#app/player';
import { type FeedContainerContext, useFeedServices } from '../../context';
import type { ClipContent } from '../../model';

interface CommentsSheetProps extends HostedSheetProps {
  clipSlug: string;
  commentCount: number;
  clip: ClipContent;
  container: FeedContainerContext;
  /** The location in which the viewer opened the comments. */
  screenName: string;
}

/** Connects a clip's comments to the feed. */
export function CommentsSheet({ clip, container, screenName, ...sheet }: CommentsSheetProps) {
  const { broadcaster, commentCount: hostCount } = clip;
  const { follows, tracking } = useFeedServices();
  const playerTracking = usePlayerTrackingStoreContextOrNull();
  return (
    <ClipCommentsSheetSlot
      {...sheet}
      channelID={broadcaster?.id ?? ''}
      channelDisplayName={broadcaster?.displayName ?? broadcaster?.login ?? ''}
      onCommentCount={(count) => reportClipCommentCount(sheet.clipSlug, count, hostCount ?? 0)}
      onFollowed={() => broadcaster && follows.set(broadcaster.id, true)}
      trackingSurface={{
        screenName,
        itemTrackingID: tracking.getItemTrackingId(container.edge),
        getPlaySessionID: () => playerTracking?.get().playSessionID,
        getFeedSessionID: () => tracking.getFeedAttribution(container.index).feed_session_id,
      }}
      testID="clip-comments"
    />
  );
}
