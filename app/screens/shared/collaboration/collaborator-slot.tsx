import { useQuery } from '@apollo/client/react';
import { memo } from 'react';
import { type IntlShape, useIntl } from 'react-intl';
import { isFollowing as isFollowingUser, USER_FOLLOW_STATE_QUERY } from '#app/follow';
import { usePlatformOrNull } from '#app/platform';
import { CollaboratorRow, type CollaboratorRowProps } from './collaborator-row';
import { collaborationMessages } from './messages';

export const collaboratorFollowLabel = (intl: IntlShape, isFollowing: boolean): string =>
  intl.formatMessage(isFollowing ? collaborationMessages.following : collaborationMessages.follow);

interface CollaboratorSlotProps extends Omit<CollaboratorRowProps, 'isFollowing' | 'followLabel'> {
  /** The viewer's choice in this sheet, which wins over the service's state. */
  override: boolean | undefined;
}

/** A member's row, with the viewer's current follow state. */
export const CollaboratorSlotComponent = memo(function CollaboratorSlot({
  override,
  ...row
}: CollaboratorSlotProps) {
  const intl = useIntl();
  const session = usePlatformOrNull()?.session;
  // The member list can be a snapshot, older than the viewer's last follow.
  const { data } = useQuery(USER_FOLLOW_STATE_QUERY, {
    variables: { userID: row.member.id },
    skip: !session?.isLoggedIn,
  });
  const isFollowing = override ?? isFollowingUser(data?.user ?? row.member);
  return (
    <CollaboratorRow
      {...row}
      isFollowing={isFollowing}
      followLabel={collaboratorFollowLabel(intl, isFollowing)}
    />
  );
});
