import { Pressable, StyleSheet, View } from 'react-native';
import { Avatar, CoreText } from '#app/components';
import { useIsOwnChannel } from '#app/platform';
import { OpaqueTheme } from '../../card-kit';
import { BroadcasterName } from '../../cards';
import { useFeedServices } from '../../context';
import { CardFollowButton } from '../card-follow';
import type { ClipRow } from './clip-row';
import { ClipStreak } from './clip-streak';
import { ClipTags } from './clip-tags';

/** The left column of a clip's overlay: the channel, the title and the tags. */
export function ClipInfo({ row, onAvatarSettled }: { row: ClipRow; onAvatarSettled?(): void }) {
  const { clip, isActive, onItemClick } = row;
  const { broadcaster } = clip;
  const { navigation } = useFeedServices();
  const login = broadcaster?.login;
  const canFollow = !useIsOwnChannel(broadcaster?.id) && Boolean(login);
  return (
    <>
      <ClipStreak clip={clip} isActive={isActive} />
      {broadcaster && login && (
        <View pointerEvents="box-none" style={styles.nameRow}>
          <Pressable
            style={[styles.nameRow, styles.channel]}
            onPress={() => {
              onItemClick('channel');
              navigation.openChannel(login, 'channel', { channelId: broadcaster.id });
            }}
            accessibilityRole="link"
            accessibilityLabel={broadcaster.displayName ?? login}
            testID={`feed-clip-channel-${login}`}
          >
            <Avatar
              size={32}
              alt=""
              userLogin={login}
              src={broadcaster.profileImageURL}
              onLoad={onAvatarSettled}
              onError={onAvatarSettled}
            />
            <BroadcasterName displayName={broadcaster.displayName ?? login} login={login} shrinkName />
          </Pressable>
          {canFollow && (
            <OpaqueTheme>
              <CardFollowButton
                node={row.node}
                container={row.container}
                channel={broadcaster}
                testID={`feed-clip-follow-${login}`}
              />
            </OpaqueTheme>
          )}
        </View>
      )}
      <View pointerEvents="none" style={!canFollow && styles.titleWithoutFollow}>
        <CoreText numberOfLines={2}>{clip.title}</CoreText>
      </View>
      <ClipTags {...row} />
    </>
  );
}

const styles = StyleSheet.create({
  nameRow: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  channel: { flexShrink: 1, minWidth: 0 },
  titleWithoutFollow: { marginTop: 4 },
});
