import { useMemo } from 'react';
import { useIntl } from 'react-intl';
import {
  Avatar,
  ContentMetadataTag,
  defineMessages,
  formatSignedNumber,
  type IconComponent,
  useTheme,
} from '#app/components';

export interface CollaborationUser {
  id: string;
  login?: string | null;
  displayName?: string | null;
  profileImageURL?: string | null;
}

export interface StreamCollaboration<User = CollaborationUser> {
  displayUser: User | null;
  /** The number of participants besides the one shown. */
  otherCount: number;
  allParticipants: readonly User[];
}

/** Lists the channels that stream together, the broadcaster last, and picks the one to show. */
export function normalizeStreamCollaboration<User extends CollaborationUser>(
  broadcasterId: string,
  participants: readonly ({ user?: User | null } | null)[] | null | undefined,
): StreamCollaboration<User> {
  const users = (participants ?? []).flatMap((participant) => participant?.user ?? []);
  const others = users.filter(({ id }) => id !== broadcasterId);
  return {
    displayUser: others[0] ?? null,
    otherCount: Math.max(0, others.length - 1),
    allParticipants: [...others, ...users.filter(({ id }) => id === broadcasterId)],
  };
}

const messages = defineMessages({ see: { id: 'Skog8z', defaultMessage: 'Tap to see collaborators' } });

export function FeedCollaborationTag({
  displayUser,
  otherCount,
  onPress,
  testID = 'feed-collaboration-tag',
}: {
  displayUser: CollaborationUser | null;
  otherCount: number;
  onPress?(): void;
  testID?: string;
}) {
  const intl = useIntl();
  const { appearance } = useTheme();
  const { login, profileImageURL } = displayUser ?? {};
  const name = displayUser?.displayName || login || '';
  const icon = useMemo((): IconComponent => {
    return ({ size = 16 }) => <Avatar size={size} userLogin={login} src={profileImageURL} alt={name} />;
  }, [login, profileImageURL, name]);
  if (!displayUser) return null;
  return (
    <ContentMetadataTag
      overlay={appearance !== 'light'}
      icon={{ component: icon, accessibilityLabel: onPress && intl.formatMessage(messages.see) }}
      onPress={onPress}
      testID={testID}
    >
      {otherCount === 0 ? name : `${name} ${formatSignedNumber(intl, otherCount)}`}
    </ContentMetadataTag>
  );
}
