import { useState } from 'react';
import { useIntl } from 'react-intl';
import { BottomSheet, defineMessages, IconHeart } from '#app/components';
import type { UnfollowedChannelsStore } from '../stores';
import { type ChannelMenuTarget, nameOf } from './target';
import { useUnfollow } from './use-unfollow';

const messages = defineMessages({
  unfollow: { id: 'FollowingMenu.unfollow', defaultMessage: 'Unfollow {displayName}' },
});

interface FollowingChannelMenuProps {
  /** The channel whose menu is open; null closes the menu. */
  target: ChannelMenuTarget | null;
  store: UnfollowedChannelsStore;
  onClose(): void;
}

export function FollowingChannelMenu({ target, store, onClose }: FollowingChannelMenuProps) {
  const { formatMessage } = useIntl();
  const unfollow = useUnfollow(store);
  // The sheet keeps its last channel while it slides out.
  const [shown, setShown] = useState(target);
  if (target && target !== shown) setShown(target);
  if (!shown) return null;

  function onUnfollow(): void {
    if (!target) return;
    onClose();
    void unfollow(target);
  }

  const displayName = nameOf(shown);
  return (
    <BottomSheet visible={!!target} onClose={onClose} title={displayName} testID="following-channel-menu">
      <BottomSheet.Item icon={IconHeart} onPress={onUnfollow} testID="following-channel-menu-unfollow">
        {formatMessage(messages.unfollow, { displayName })}
      </BottomSheet.Item>
    </BottomSheet>
  );
}
