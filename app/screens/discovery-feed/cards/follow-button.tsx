/*
 * Renders a card's follow button and connects it to the follow mutations, the login gate, the
 * unfollow sheet and analytics. The caller owns `isFollowing`: the button only displays it, and
 * changes come back through `onFollowState`, which both `useFollow` and the sync component
 * receive. Following runs straight from the press once the gate lets it through, whereas
 * unfollowing waits for the sheet's confirmation. `hasInteracted` links the two hooks, so that a
 * refetch can respect what the viewer did here.
 */
import { useIntl } from 'react-intl';
import { Button, defineMessages, lazyComponent, useOpenSheet } from '#app/components';
import { usePlatformOrNull, useTrack } from '#app/platform';
import { useOpenLogin } from '#app/session';
import { trackUiInteraction } from '#app/telemetry';
import { useFeedServices, useFeedVisible } from '../context';
import { useFeedRowRole } from '../focus';
import {
  type FollowOptions,
  type SyncFollowOptions,
  useFollow,
  useSyncFollowOnFeedVisible,
} from './use-follow';

export const followMessages = defineMessages({
  follow: { id: 'Feed.follow', defaultMessage: 'Follow' },
  // The viewer follows already.
  following: { id: 'Feed.following', defaultMessage: 'Following' },
  followLabel: { id: 'Feed.followLabel', defaultMessage: 'Follow {displayName}' },
  followingLabel: { id: 'Feed.followingLabel', defaultMessage: 'Following {displayName}' },
  unfollowHint: { id: 'Feed.unfollowHint', defaultMessage: 'Asks whether to unfollow' },
});

const UnfollowSheet = lazyComponent(async () => (await import('./unfollow-sheet')).UnfollowSheet);

/** Returns a function that runs an action, or asks a signed-out viewer to log in. */
export function useFollowLoginGate(source = 'feed_follow') {
  const session = usePlatformOrNull()?.session;
  const openLogin = useOpenLogin(source);
  // Without a session object the action runs at once. For a signed-out viewer the action is
  // dropped, not queued: `openLogin` doesn't receive it.
  return (action: () => unknown): void => {
    if (!session || session.isLoggedIn) action();
    else openLogin();
  };
}

/** Where the button's card is: its row, and the tab of the feed. */
interface FollowSyncProps {
  rowIndex: number;
  feedTab: number;
}

/** A separate component, so that the button doesn't re-render when its card becomes active or the feed is covered. */
function FollowSync({
  rowIndex,
  feedTab,
  ...sync
}: FollowSyncProps & Omit<SyncFollowOptions, 'isActive' | 'feedVisible' | 'isRequested'>) {
  const { follows } = useFeedServices();
  useSyncFollowOnFeedVisible({
    ...sync,
    feedVisible: useFeedVisible(),
    isActive: useFeedRowRole(rowIndex, feedTab).active,
    // A function, so the set is consulted when the hook asks and not when this component last
    // rendered.
    isRequested: () => follows.requested.has(sync.broadcasterId),
  });
  return null;
}

export interface FeedFollowButtonProps extends FollowOptions, FollowSyncProps {
  isFollowing: boolean;
  screenName: string;
  cellName?: string | null;
  testID?: string;
}

export function FeedFollowButton({
  isFollowing,
  rowIndex,
  feedTab,
  screenName,
  cellName,
  testID = 'feed-follow-button',
  ...options
}: FeedFollowButtonProps) {
  const { formatMessage } = useIntl();
  const track = useTrack();
  const gate = useFollowLoginGate();
  // `options` is what remains after the button's own props are taken out, so a new follow option
  // passes through without a change here.
  const { follow, doUnfollow, hasInteracted } = useFollow(options);
  const { broadcasterId, displayName, onFollowState } = options;
  const openSheet = useOpenSheet();

  const press = () => {
    if (isFollowing) {
      // Nothing is unfollowed yet. `doUnfollow` goes to the sheet as its confirm action, and this
      // path skips the login gate.
      openSheet(UnfollowSheet, broadcasterId, { displayName, feedTab, onConfirm: doUnfollow });
    } else {
      gate(follow);
    }
    // `isFollowing` is the value from the render that was pressed, so an optimistic follow just
    // above doesn't turn 'follow_button' into 'unfollow_button'. The press is tracked even if it
    // led to the login or the viewer then cancels the sheet.
    const itemName = isFollowing ? 'unfollow_button' : 'follow_button';
    trackUiInteraction(track, { screenName, itemName, cellName });
  };

  return (
    <>
      <FollowSync
        rowIndex={rowIndex}
        feedTab={feedTab}
        broadcasterId={broadcasterId}
        hasInteracted={hasInteracted}
        onFollowState={onFollowState}
      />
      <Button
        size="small"
        variant={isFollowing ? 'secondary' : 'primary'}
        onPress={press}
        accessibilityLabel={formatMessage(
          isFollowing ? followMessages.followingLabel : followMessages.followLabel,
          { displayName },
        )}
        accessibilityHint={isFollowing ? formatMessage(followMessages.unfollowHint) : undefined}
        testID={testID}
      >
        {formatMessage(isFollowing ? followMessages.following : followMessages.follow)}
      </Button>
    </>
  );
}
