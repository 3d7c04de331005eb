/*
 * Shows a bottom sheet with one action, unfollowing the channel it was opened for. A press closes
 * the sheet first and then hands the target to the function from `useUnfollow`, which deals with
 * the request and its outcome, so nothing here waits for a result.
 */
import { useIntl } from 'react-intl';
import { BottomSheet, defineMessages, type HostedSheetProps, IconHeart } from '#app/components';
import type { UnfollowedChannelsStore } from '../stores';
import { type ChannelMenuTarget, nameOf } from './target';
import { useUnfollow } from './use-unfollow';

const messages = defineMessages({
  unfollow: { id: 'FollowingMenu.unfollow', defaultMessage: 'Unfollow {displayName}' },
});

interface FollowingChannelMenuProps extends HostedSheetProps {
  target: ChannelMenuTarget;
  store: UnfollowedChannelsStore;
}

export function FollowingChannelMenu({ visible, onClose, target, store }: FollowingChannelMenuProps) {
  const { formatMessage } = useIntl();
  const unfollow = useUnfollow(store);

  function onUnfollow(): void {
    // Once the parent has turned `visible` off, a further press, such as one while the sheet is
    // still closing, does nothing.
    if (!visible) return;
    onClose();
    void unfollow(target);
  }

  const displayName = nameOf(target);
  return (
    <BottomSheet visible={visible} onClose={onClose} title={displayName} testID="following-channel-menu">
      <BottomSheet.Item icon={IconHeart} onPress={onUnfollow} testID="following-channel-menu-unfollow">
        {formatMessage(messages.unfollow, { displayName })}
      </BottomSheet.Item>
    </BottomSheet>
  );
}
