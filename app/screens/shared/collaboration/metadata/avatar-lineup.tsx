import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { Avatar, defineMessages } from '#app/components';

const messages = defineMessages({
  alt: { id: 'AvatarLineup.alt', defaultMessage: "{username}''s profile image." },
});

const OVERLAP = 0.275;

interface AvatarLineupProps {
  users: readonly { id: string; displayName?: string | null; profileImageURL?: string | null }[];
  size: number;
}

/** Overlapping avatars, the first on top. */
export function AvatarLineup({ users, size }: AvatarLineupProps) {
  const { formatMessage } = useIntl();
  return (
    <View style={styles.row} testID="avatar-lineup">
      {users.map(({ id, displayName, profileImageURL }, index) => (
        <View key={id} style={{ zIndex: users.length - index, marginStart: index > 0 ? -OVERLAP * size : 0 }}>
          <Avatar
            size={size}
            src={profileImageURL}
            userLogin={displayName}
            alt={formatMessage(messages.alt, { username: displayName ?? '' })}
          />
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center' } });
