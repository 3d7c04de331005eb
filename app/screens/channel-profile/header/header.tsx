import { memo } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import {
  Avatar,
  CoreText,
  defineMessages,
  formatCompactNumberFloor,
  shortCount,
  spacing,
} from '#app/components';
import type { ChannelProfileOwnership, ChannelProfileUser } from '../core';
import { ProfileBanner } from './banner';
import { ChannelProfileDescription } from './description';
import { OwnProfileName, ProfileName } from './name';
import { OtherProfileActions } from './other-actions';
import { OwnProfileActions } from './own-actions';
import { SocialLinks } from './social-links';
import { boldSpan, StatusLine } from './status-line';

const AVATAR_SIZE = 88;
/** How far the details reach up over the banner. */
const BANNER_OVERLAP = 16;

const messages = defineMessages({
  avatar: { id: 'fFcfIh', defaultMessage: "{displayName}'s profile image" },
  followers: {
    id: 'OUyyMp',
    defaultMessage:
      '{followerCount, plural, one {<count>{followerCountFormatted}</count> follower} other {<count>{followerCountFormatted}</count> followers}}',
  },
});

interface ChannelProfileHeaderProps {
  profile: ChannelProfileUser;
  ownership: ChannelProfileOwnership;
  /** The height of the bar that lies over the header's top. The banner runs under it. */
  topOverlap?: number;
}

export const ChannelProfileHeader = memo(function ChannelProfileHeader(props: ChannelProfileHeaderProps) {
  const { profile, ownership, topOverlap = 0 } = props;
  const { left, right } = useSafeAreaInsets();
  const isOwn = ownership === 'own';
  return (
    <View testID={`channel-profile-header-${ownership}`}>
      <ProfileBanner profile={profile} topOverlap={topOverlap} />
      <View style={[styles.details, { marginHorizontal: Math.max(left, right) }]}>
        <IdentityBlock profile={profile} isOwn={isOwn} />
        {profile.description ? <ChannelProfileDescription description={profile.description} /> : null}
        {!isOwn && <ProfileFollowerCount count={profile.followers?.totalCount ?? 0} />}
        <SocialLinks profile={profile} />
        {isOwn ? <OwnProfileActions profile={profile} /> : <OtherProfileActions profile={profile} />}
      </View>
    </View>
  );
});

function IdentityBlock({ profile, isOwn }: { profile: ChannelProfileUser; isOwn: boolean }) {
  const { formatMessage } = useIntl();
  return (
    <View style={styles.identity}>
      <Avatar
        size={AVATAR_SIZE}
        src={profile.profileImageURL}
        userLogin={profile.login}
        alt={formatMessage(messages.avatar, { displayName: profile.displayName })}
        testID="channel-profile-avatar"
      />
      <View style={styles.lines}>
        {isOwn ? <OwnProfileName profile={profile} /> : <ProfileName profile={profile} />}
        <StatusLine profile={profile} />
      </View>
    </View>
  );
}

function ProfileFollowerCount({ count }: { count: number }) {
  const intl = useIntl();
  return (
    <CoreText color="alt-2" testID="channel-profile-followers">
      {intl.formatMessage(messages.followers, {
        followerCount: shortCount(count),
        followerCountFormatted: formatCompactNumberFloor(intl, count),
        count: boldSpan,
      })}
    </CoreText>
  );
}

const styles = StyleSheet.create({
  details: {
    marginTop: -BANNER_OVERLAP,
    paddingBottom: 16,
    paddingHorizontal: spacing.s0200,
    gap: spacing.s0200,
  },
  identity: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  lines: { flex: 1, paddingTop: BANNER_OVERLAP, gap: spacing.s0050 },
});
