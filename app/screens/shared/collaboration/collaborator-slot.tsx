import { memo } from 'react';
import { useIntl } from 'react-intl';
import { useIsFollowing, isFollowing as wasFollowing } from '#app/follow';
import { CollaboratorRow, type CollaboratorRowProps } from './collaborator-row';
import { collaborationMessages } from './messages';

/** A member's row, with the viewer's current follow state: the member list can be an older snapshot. */
export const CollaboratorSlotComponent = memo(function CollaboratorSlot(
  row: Omit<CollaboratorRowProps, 'isFollowing' | 'followLabel'>,
) {
  const { formatMessage } = useIntl();
  const isFollowing = useIsFollowing(row.member.id, wasFollowing(row.member));
  return (
    <CollaboratorRow
      {...row}
      isFollowing={isFollowing}
      followLabel={formatMessage(collaborationMessages[isFollowing ? 'following' : 'follow'])}
    />
  );
});
