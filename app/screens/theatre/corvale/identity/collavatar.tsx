import { StyleSheet, View } from 'react-native';
import { Avatar, commonColors } from '#app/components';
import { CORVALE_AVATAR_SIZE } from '../../dvr';

interface Face {
  login?: string | null;
  profileImageURL?: string | null;
}

interface CorvaleCollavatarProps {
  channel: Face;
  guest?: Face;
  size?: number;
  /** Called when the avatar has loaded, or failed to. */
  onLoad?: () => void;
}

const GUEST_SCALE = 0.5;

/** The channel's avatar, with its first guest's at the corner. */
export const CorvaleCollavatar = ({
  channel,
  guest,
  size = CORVALE_AVATAR_SIZE,
  onLoad,
}: CorvaleCollavatarProps) => (
  <View>
    <Avatar
      src={channel.profileImageURL}
      userLogin={channel.login}
      alt=""
      size={size}
      onLoad={onLoad}
      onError={onLoad}
    />
    {guest && (
      <View style={styles.guest} testID="corvale-collavatar-guest">
        <Avatar src={guest.profileImageURL} userLogin={guest.login} alt="" size={size * GUEST_SCALE} />
      </View>
    )}
  </View>
);

const styles = StyleSheet.create({
  guest: {
    position: 'absolute',
    end: -4,
    bottom: -4,
    borderWidth: 1,
    borderRadius: 999,
    borderColor: commonColors.white,
  },
});
