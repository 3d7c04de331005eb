import { Avatar } from '#web/core-ui/images';
import { LayoutBox } from '#web/core-ui/layout';
import { formatMessage } from '#web/platform';

const OVERLAP = 0.275;

export interface LineupUser {
  displayName: string;
  profileImageURL: string | null;
}

/** A centred row of overlapping avatars, each `size` pixels wide. */
export function AvatarLineup({ users, size }: { users: readonly LineupUser[]; size: number }) {
  return (
    <LayoutBox display="flex" alignItems="center" justifyContent="center">
      {users.map(({ displayName, profileImageURL }, index) => (
        <LayoutBox
          key={displayName}
          minWidth={0}
          margin={index > 0 ? { left: `${-size * OVERLAP}px` } : undefined}
        >
          <Avatar
            size={size}
            src={profileImageURL}
            userLogin={displayName}
            alt={formatMessage(
              "{username}'s profile image.",
              { username: displayName },
              { _: 'AvatarLineup' },
            )}
          />
        </LayoutBox>
      ))}
    </LayoutBox>
  );
}
