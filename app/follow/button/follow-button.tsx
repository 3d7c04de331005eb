import { useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet } from 'react-native';
import {
  Button,
  type ButtonProps,
  CoreInteractive,
  defineMessages,
  IconFollowHollow,
  IconNavFollowing,
  radii,
  spacing,
  useTheme,
} from '#app/components';
import { type SetOptimisticFollowing, useUnfollowChannelAction } from './channel-follow';
import { useTrackFollow } from './events';
import { ProfileFollowingIcon } from './following-icon';
import { UnfollowConfirmation } from './unfollow-confirmation';
import { useFollowPress } from './use-follow-press';

const messages = defineMessages({
  follow: { id: 'FollowButton.follow', defaultMessage: 'Follow' },
  followLabel: { id: 'FollowButton.followLabel', defaultMessage: 'Follow {displayName}' },
  following: { id: 'FollowButton.following', defaultMessage: 'Following' },
  followingLabel: { id: 'FollowButton.followingLabel', defaultMessage: 'Following {displayName}' },
  unfollowHint: { id: 'FollowButton.unfollowHint', defaultMessage: 'Asks whether to unfollow' },
});

export interface FollowButtonProps extends Pick<ButtonProps, 'size' | 'fullWidth' | 'hitSlop'> {
  channelId: string;
  channelDisplayName: string;
  channelLogin?: string;
  channelGame?: string | null;
  partner?: boolean | null;
  primaryColorHex?: string | null;
  isLive: boolean;
  /** Both from one `useChannelFollow`. */
  following: boolean;
  setOptimisticFollowing: SetOptimisticFollowing;
  onRequireLogin?: () => void;
  onOverlayOpenChange?: (isOpen: boolean) => void;
  overlayPresentation?: 'in-sheet';
  analyticsSurface?: string;
  testID?: string;
}

/** Follows a channel with one tap; unfollowing asks for confirmation. */
export function FollowButton(props: FollowButtonProps) {
  const { channelId, channelDisplayName, channelLogin, isLive, following, fullWidth = false } = props;
  const { partner, primaryColorHex, channelGame = null, analyticsSurface, setOptimisticFollowing } = props;
  const { onOverlayOpenChange, testID = 'follow-button' } = props;
  const { formatMessage } = useIntl();
  const [isAsking, setAsking] = useState(false);

  const events = {
    channelId,
    channelLogin,
    isLive,
    source: 'channel',
    extra: {
      channel_game: channelGame,
      ...(primaryColorHex && { primary_color_hex: primaryColorHex }),
    },
  };
  const trackFollow = useTrackFollow(events);
  const follow = useFollowPress({
    events,
    channelDisplayName,
    isPartner: partner ?? false,
    itemName: analyticsSurface ? `follow_button_${analyticsSurface}` : 'follow_button',
    isOnVideo: !fullWidth,
    setOptimisticFollowing,
    onRequireLogin: props.onRequireLogin,
  });
  const unfollow = useUnfollowChannelAction();

  const ask = (isOpen: boolean) => {
    setAsking(isOpen);
    onOverlayOpenChange?.(isOpen);
  };
  const onUnfollow = async () => {
    if (await unfollow({ channelId, setOptimisticFollowing })) trackFollow('unfollow');
  };
  const look = { size: props.size, hitSlop: props.hitSlop, fullWidth, testID };
  return (
    <>
      {following ? (
        <FollowingControl
          {...look}
          accessibilityLabel={formatMessage(messages.followingLabel, { displayName: channelDisplayName })}
          accessibilityHint={formatMessage(messages.unfollowHint)}
          onPress={() => ask(true)}
        />
      ) : (
        <Button
          {...look}
          icon={IconFollowHollow}
          accessibilityLabel={formatMessage(messages.followLabel, { displayName: channelDisplayName })}
          onPress={follow}
        >
          {formatMessage(messages.follow)}
        </Button>
      )}
      <UnfollowConfirmation
        visible={isAsking}
        inSheet={props.overlayPresentation === 'in-sheet'}
        channelDisplayName={channelDisplayName}
        onConfirm={() => void onUnfollow()}
        onClose={() => ask(false)}
        testID={`${testID}-unfollow`}
      />
    </>
  );
}

/** The subdued button shown once the viewer follows. */
function FollowingControl({ fullWidth, size = 'default', ...rest }: ButtonProps) {
  const { formatMessage } = useIntl();
  const { colors, buttonMetrics } = useTheme();
  if (fullWidth) {
    return (
      <Button {...rest} variant="secondary" size={size} fullWidth icon={IconNavFollowing}>
        {formatMessage(messages.following)}
      </Button>
    );
  }
  const minHeight = buttonMetrics[HEIGHTS[size]];
  return (
    <CoreInteractive
      {...rest}
      style={({ pressed }) => [
        styles.following,
        { minHeight, backgroundColor: colors[pressed ? 'backgroundAlt' : 'backgroundButtonSecondary'] },
      ]}
    >
      <ProfileFollowingIcon size={size === 'small' ? 16 : 20} />
    </CoreInteractive>
  );
}

const HEIGHTS = { small: 'heightSmall', default: 'heightDefault', large: 'heightLarge' } as const;

const styles = StyleSheet.create({
  following: { justifyContent: 'center', paddingHorizontal: spacing.s0150, borderRadius: radii.rounded },
});
