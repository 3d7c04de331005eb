/*
 * Renders one button for a channel the viewer doesn't follow, and the controls for unfollowing and
 * for notification levels once `following` is true. A press on the first goes to `useFollowPress`,
 * which tracks and follows; an unfollow has to pass a confirmation first. A single overlay state
 * says whether the level menu or the in-sheet question is open. Outside a sheet the question goes
 * through `openSheet` instead and doesn't touch that state.
 */
import { type Ref, useEffect, useRef } from 'react';
import { useIntl } from 'react-intl';
import { type HostInstance, View } from 'react-native';
import {
  Button,
  type ButtonProps,
  defineMessages,
  IconFollowHollow,
  useKeptFocus,
  useOpenSheet,
} from '#app/components';
import { useKeyedState, useLatestRef } from '#app/platform';
import { type FollowNotificationSettings, useLevelChoice } from '../notifications';
import { useUnfollowChannelAction } from './channel-follow';
import { useTrackFollow } from './events';
import { FollowOverlays } from './follow-overlays';
import { FollowingControls } from './following-controls';
import { UnfollowConfirmation } from './unfollow-confirmation';
import { useFollowPress } from './use-follow-press';

const messages = defineMessages({
  follow: { id: 'FollowButton.follow', defaultMessage: 'Follow' },
  followLabel: { id: 'FollowButton.followLabel', defaultMessage: 'Follow {displayName}' },
});

export interface FollowButtonProps
  extends Pick<ButtonProps, 'size' | 'fullWidth' | 'hitSlop' | 'iconGap'>,
    FollowNotificationSettings {
  channelId: string;
  channelDisplayName: string;
  channelLogin?: string;
  channelGame?: string | null;
  partner?: boolean | null;
  primaryColorHex?: string | null;
  isLive: boolean;
  following: boolean;
  /** Turn this off where a follower's two full-width buttons only have room for their icons. */
  hasLabelsOnceFollowed?: boolean;
  onRequireLogin?: () => void;
  /**
   * Gets true when the level menu or the in-sheet question opens and false when it closes. The
   * question opened through `openSheet` is not reported.
   */
  onOverlayOpenChange?: (isOpen: boolean) => void;
  /**
   * Set for a button that is itself in a sheet; the unfollow question is then rendered by
   * `FollowOverlays`.
   */
  overlayPresentation?: 'in-sheet';
  /** Receives the view that the follow nudge points at. */
  recommendedFollowsAnchorRef?: Ref<HostInstance>;
  /**
   * Ends the tracked item name: `profile` gives `follow_button_profile`, and without a surface the
   * name is `follow_button`.
   */
  analyticsSurface?: string;
  testID?: string;
}

/** Follows a channel with one tap. Once followed, offers the notification levels and unfollowing. */
export function FollowButton(props: FollowButtonProps) {
  const { channelId, channelDisplayName, channelLogin, isLive, following, fullWidth = false } = props;
  const { partner, primaryColorHex, channelGame = null, analyticsSurface } = props;
  const { onOverlayOpenChange, testID = 'follow-button' } = props;
  const { formatMessage } = useIntl();
  const menuAnchorRef = useRef<HostInstance>(null);
  // One value for both overlays, so they can't be open together. It is keyed by channel and follow
  // state, because an open overlay concerns just that pair.
  const [overlay, setOverlay] = useKeyedState<'notifications' | 'unfollow' | null>(
    [channelId, following],
    null,
  );
  const closeOverlay = () => setOverlay(null);
  const keptFocus = useKeptFocus();
  useReportOpen(overlay !== null, onOverlayOpenChange);

  // A new object on each render, which is harmless: both hooks that take it read it through a
  // latest ref. A missing game is sent as null, while a missing colour leaves its field out.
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
  // Used here for the unfollow alone; `useFollowPress` sends the follow events from the same
  // facts.
  const trackFollow = useTrackFollow(events);
  const follow = useFollowPress({
    events,
    channelDisplayName,
    isPartner: partner ?? false,
    itemName: analyticsSurface ? `follow_button_${analyticsSurface}` : 'follow_button',
    isOnVideo: !fullWidth,
    onRequireLogin: props.onRequireLogin,
  });
  const unfollow = useUnfollowChannelAction();

  // The event waits for the action and is sent only if it resolves to a truthy value.
  const onUnfollow = async () => {
    if (await unfollow(channelId)) trackFollow('unfollow');
  };
  const openSheet = useOpenSheet();
  const inSheet = props.overlayPresentation === 'in-sheet';
  // Above the screen the question outlives the button, which leaves with the controls, and when the phone is turned.
  const openUnfollowQuestion = () =>
    openSheet(UnfollowConfirmation, channelId, {
      channelDisplayName,
      // This closure keeps the `channelId` of the render that opened the question, so the unfollow
      // goes to the channel the viewer was asked about.
      onConfirm: () => void onUnfollow(),
      testID: `${testID}-unfollow`,
    });
  const { level, choose } = useLevelChoice(channelId, props);

  // Both forms share these props, the test ID included. The follow button sets its own `fullWidth`
  // after the spread, which therefore wins.
  const look = { size: props.size, hitSlop: props.hitSlop, iconGap: props.iconGap, fullWidth, testID };
  return (
    <View {...keptFocus} ref={props.recommendedFollowsAnchorRef} collapsable={false}>
      {following ? (
        <FollowingControls
          {...look}
          hasLabels={fullWidth && props.hasLabelsOnceFollowed !== false}
          channelDisplayName={channelDisplayName}
          level={props.notificationSettingsLoaded ? level : undefined}
          menuAnchorRef={menuAnchorRef}
          onUnfollowPress={inSheet ? () => setOverlay('unfollow') : openUnfollowQuestion}
          onNotificationsPress={() => setOverlay('notifications')}
        />
      ) : (
        <Button
          {...look}
          // The view around it stretches it. A phone would count a width of 100% as that of the row around both.
          fullWidth={false}
          icon={IconFollowHollow}
          accessibilityLabel={formatMessage(messages.followLabel, { displayName: channelDisplayName })}
          onPress={follow}
        >
          {formatMessage(messages.follow)}
        </Button>
      )}
      <FollowOverlays
        inSheet={inSheet}
        channelDisplayName={channelDisplayName}
        anchorRef={menuAnchorRef}
        notificationSetting={props.notificationSetting}
        onNotificationChange={(chosen) => {
          // The menu closes at once, without waiting for the choice to be saved.
          closeOverlay();
          choose(chosen);
        }}
        showNotificationMenu={overlay === 'notifications'}
        closeNotificationMenu={closeOverlay}
        showUnfollowDialog={overlay === 'unfollow'}
        closeUnfollowDialog={closeOverlay}
        onConfirmUnfollow={() => void onUnfollow()}
        baseTestID={testID}
      />
    </View>
  );
}

/** Reports an overlay's opening and closing, also when the button unmounts while it is open. */
function useReportOpen(isOpen: boolean, onChange: ((isOpen: boolean) => void) | undefined): void {
  // Keeps `onChange` out of the effect's dependencies. Otherwise a callback written inline would
  // report a closing and an opening on each render while the overlay is open.
  const latest = useLatestRef(onChange);
  useEffect(() => {
    if (!isOpen) return;
    latest.current?.(true);
    // The cleanup runs on closing and on unmounting, so each true is followed by one false. An
    // overlay that never opened reports nothing.
    return () => latest.current?.(false);
  }, [isOpen, latest]);
}
