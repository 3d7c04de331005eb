import { StyleSheet, View } from 'react-native';
import { Avatar } from '#app/components';
import type { ZelvaneChannel } from '../../kernel';

const MAX_AVATARS = 4;

interface ChannelAvatarProps {
  channel: Omit<ZelvaneChannel, 'id'>;
  size: number;
  testID?: string;
}

export const ChannelAvatar = ({ channel, size, testID }: ChannelAvatarProps) => (
  <Avatar
    src={channel.profileImageURL}
    alt={channel.displayName}
    userLogin={channel.displayName}
    size={size}
    testID={testID}
  />
);

/** The first four channels, hidden from screen readers. */
export const ChannelAvatars = (props: { channels: readonly ZelvaneChannel[]; avatarTestID?: string }) => (
  <View style={styles.row} aria-hidden>
    {props.channels.slice(0, MAX_AVATARS).map((channel) => (
      <ChannelAvatar key={channel.id} channel={channel} size={24} testID={props.avatarTestID} />
    ))}
  </View>
);

const styles = StyleSheet.create({ row: { flexDirection: 'row', gap: 2 } });
