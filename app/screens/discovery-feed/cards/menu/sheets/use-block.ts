import { useApolloClient } from '@apollo/client/react';
import { useIntl } from 'react-intl';
import { defineMessages, useSnackbar } from '#app/components';
import { changeFollow } from '#app/follow';
import { changeBlock } from '#app/moderation/block';
import { useTrack } from '#app/platform';
import { SNACKBAR } from './snackbars';

const messages = defineMessages({
  failed: { id: 'zbWERf', defaultMessage: 'Something went wrong. Please try again.' },
  blockedAndUnfollowed: { id: 'IW7N/P', defaultMessage: 'Blocked and unfollowed {displayName}' },
  blocked: { id: '4LAJ/o', defaultMessage: 'Blocked {displayName}' },
});

/** A block that awaits the viewer's confirmation. */
export interface PendingBlock {
  id: string;
  name: string;
  wasFollowing: boolean;
}

/**
 * Blocks a channel, unfollows it, and tells the viewer. Resolves to whether the channel is blocked. It runs to its
 * end even though the block removes the calling card.
 */
export function useBlockChannel(
  sourceContext: string | undefined,
): (block: PendingBlock) => Promise<boolean> {
  const client = useApolloClient();
  const { formatMessage } = useIntl();
  const { addSnackbar } = useSnackbar();
  const track = useTrack();

  const unfollow = async (id: string): Promise<boolean> =>
    (await changeFollow(client, id, false, { isOptimistic: false })).status === 'done';

  return async ({ id, name, wasFollowing }) => {
    const { status } = await changeBlock(client, 'block', id, 'FEED');
    if (status === 'dropped') return false;
    if (status === 'failed') {
      addSnackbar({ ...SNACKBAR, type: 'error', message: formatMessage(messages.failed) });
      return false;
    }
    track('user_add_block', { blocked_user_id: id, source_context: sourceContext });
    const text = wasFollowing && (await unfollow(id)) ? messages.blockedAndUnfollowed : messages.blocked;
    addSnackbar({ ...SNACKBAR, type: 'info', message: formatMessage(text, { displayName: name }) });
    return true;
  };
}
