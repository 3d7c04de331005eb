import { useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { BottomSheet, Button, CoreText, defineMessages, spacing } from '#app/components';
import { hostNavigation } from '#app/host';
import { useAppNavigation } from '#app/navigation';
import { usePlatformOrNull } from '#app/platform';
import { trackUiInteraction } from '#app/telemetry';
import { useObstructCards } from '../card-kit';
import { useFeedServices, useFeedVisible } from '../context';
import { useFeedRowRole } from '../focus';
import { FEED_TAB_INDEX } from '../model';
import {
  type FollowOptions,
  type SyncFollowOptions,
  useFollow,
  useSyncFollowOnFeedVisible,
} from './use-follow';

export const followMessages = defineMessages({
  follow: { id: 'Feed.follow', defaultMessage: 'Follow' },
  following: { id: 'Feed.following', defaultMessage: 'Following' },
  followLabel: { id: 'Feed.followLabel', defaultMessage: 'Follow {displayName}' },
  followingLabel: { id: 'Feed.followingLabel', defaultMessage: 'Following {displayName}' },
  unfollowHint: { id: 'Feed.unfollowHint', defaultMessage: 'Asks whether to unfollow' },
  question: { id: 'Feed.unfollowQuestion', defaultMessage: 'Unfollow {displayName}?' },
  consequence: {
    id: 'Feed.unfollowConsequence',
    defaultMessage: 'You will no longer receive notifications or see them in your followed channels list.',
  },
  unfollow: { id: 'Feed.unfollow', defaultMessage: 'Yes, unfollow' },
  cancel: { id: 'Feed.cancel', defaultMessage: 'No, cancel' },
});

/** Returns a function that runs an action, or asks a signed-out viewer to log in. */
export function useFollowLoginGate(source = 'feed_follow') {
  const session = usePlatformOrNull()?.session;
  const navigation = useAppNavigation();
  return (action: () => unknown): void => {
    if (!session || session.isLoggedIn) action();
    else if (hostNavigation.isAvailable) hostNavigation.openLoginPrompt(source);
    else navigation.navigate('Login');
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
  const platform = usePlatformOrNull();
  const gate = useFollowLoginGate();
  const { follow, doUnfollow, hasInteracted } = useFollow(options);
  const { broadcasterId, displayName, onFollowState } = options;
  const [sheet, setSheet] = useState<'none' | 'open' | 'closing'>('none');
  // A clip that played on could end, and move the feed under the sheet.
  useObstructCards(sheet === 'open' && feedTab === FEED_TAB_INDEX.clips);

  const press = () => {
    if (isFollowing) {
      setSheet('open');
    } else {
      gate(follow);
    }
    const itemName = isFollowing ? 'unfollow_button' : 'follow_button';
    if (platform) trackUiInteraction(platform.analytics.track, { screenName, itemName, cellName });
  };
  const close = () => setSheet('closing');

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
      {sheet !== 'none' && (
        <BottomSheet
          visible={sheet === 'open'}
          onClose={close}
          onClosed={() => setSheet('none')}
          title={formatMessage(followMessages.question, { displayName })}
          testID="feed-unfollow-sheet"
        >
          <View style={styles.sheet}>
            <CoreText color="alt-2">{formatMessage(followMessages.consequence)}</CoreText>
            <Button
              fullWidth
              variant="alert"
              onPress={() => {
                close();
                void doUnfollow();
              }}
              testID="feed-unfollow-confirm"
            >
              {formatMessage(followMessages.unfollow)}
            </Button>
            <Button fullWidth variant="secondary" onPress={close}>
              {formatMessage(followMessages.cancel)}
            </Button>
          </View>
        </BottomSheet>
      )}
    </>
  );
}

const styles = StyleSheet.create({ sheet: { gap: spacing.s0150, paddingBottom: spacing.s0200 } });
