import { useIntl } from 'react-intl';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Button, DoubleTapShield, IconGift, IconStar, spacing, useIsLargeText } from '#app/components';
import { FollowButton } from '#app/follow/button';
import { useFollowNotificationSettings } from '#app/follow/notifications';
import { supportModeLabel } from '#app/screens/theatre/subscriptions/openers';
import { MobileCommerceSource } from '#app/telemetry';
import { useChannel, useTheatreGift, useTheatreSubscribe } from '#app/theatre-session';
import { type ChannelProfileUser, useChannelProfileInteractionTracking } from '../core';

/** A follower's two buttons share half of the row. In a narrower window there is no room for their labels. */
const LABELLED_WIDTH = 600;

/** Follow, and where the channel sells subscriptions, Subscribe. A subscriber is offered gifting instead. */
export function OtherProfileActions({ profile }: { profile: ChannelProfileUser }) {
  const intl = useIntl();
  const trackTap = useChannelProfileInteractionTracking();
  const { viewer, isLive, requireLogin } = useChannel();
  const notificationSettings = useFollowNotificationSettings(profile.id);
  const { canSubscribe, isSubscribed, openSubscribePanel } = useTheatreSubscribe();
  const { canGift, openCommunityGift } = useTheatreGift();
  const mode = isSubscribed ? 'gift' : 'subscribe';
  const areLabelsShown = useWindowDimensions().width >= LABELLED_WIDTH;
  const actionStyle = useIsLargeText() ? styles.wrappingAction : styles.action;

  function openSupport(): void {
    trackTap(`${mode}_button`);
    if (!viewer.isLoggedIn) requireLogin();
    else if (isSubscribed) openCommunityGift(MobileCommerceSource.ChannelProfile);
    else openSubscribePanel(undefined, MobileCommerceSource.ChannelProfile);
  }

  return (
    <View style={styles.row}>
      <View style={actionStyle}>
        <FollowButton
          {...notificationSettings}
          fullWidth
          hasLabelsOnceFollowed={areLabelsShown}
          channelId={profile.id}
          channelLogin={profile.login}
          channelDisplayName={profile.displayName}
          channelGame={profile.stream?.game?.displayName}
          partner={profile.roles?.isPartner}
          primaryColorHex={profile.primaryColorHex}
          isLive={isLive}
          following={viewer.isFollowing}
          onRequireLogin={requireLogin}
          analyticsSurface="profile"
          testID="channel-profile-follow-button"
        />
      </View>
      {(isSubscribed ? canGift : canSubscribe) && (
        <View style={actionStyle}>
          <Button
            fullWidth
            variant={viewer.isFollowing ? 'primary' : 'secondary'}
            icon={isSubscribed ? IconGift : IconStar}
            onPress={openSupport}
            testID={`channel-profile-${mode}-button`}
          >
            {supportModeLabel(intl, mode)}
          </Button>
        </View>
      )}
      {/* "Follow" becomes "Following", which asks whether to unfollow. */}
      <DoubleTapShield content={viewer.isFollowing} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.s0100 },
  action: { flex: 1, maxWidth: '50%' },
  // Large labels don't fit half of the row.
  wrappingAction: { flexGrow: 1 },
});
