import { useQuery } from '@apollo/client/react';
import { memo } from 'react';
import { type IntlShape, useIntl } from 'react-intl';
import { View } from 'react-native';
import {
  Avatar,
  Button,
  ChannelStatusIndicator,
  CoreInteractive,
  CoreText,
  defineMessages,
  formatCompactNumber,
} from '#app/components';
import { isFollowing as isFollowingUser, USER_FOLLOW_STATE_QUERY } from '#app/follow';
import { formatDisplayName, usePlatformOrNull } from '#app/platform';
import { AVATAR_SIZE, rowMessages, rowStyles } from './row';
import type { CollaborationSheetUser } from './sheet-user';

const messages = defineMessages({
  follow: { id: 'Collaboration.follow', defaultMessage: 'Follow' },
  following: { id: 'Collaboration.following', defaultMessage: 'Following' },
  viewers: {
    id: 'Collaboration.viewers',
    defaultMessage: '{count, plural, one {{viewers} viewer} other {{viewers} viewers}}',
  },
});

export const collaboratorFollowLabel = (intl: IntlShape, isFollowing: boolean): string =>
  intl.formatMessage(isFollowing ? messages.following : messages.follow);

interface CollaboratorSlotProps {
  member: CollaborationSheetUser;
  /** The viewer's choice in this sheet, which wins over the service's state. */
  override: boolean | undefined;
  onOpen(member: CollaborationSheetUser): void;
  onFollow(member: CollaborationSheetUser): void;
  onUnfollow(member: CollaborationSheetUser): void;
}

/** One member: a link to their channel, and the follow button. */
export const CollaboratorSlotComponent = memo(function CollaboratorSlot({
  member,
  override,
  onOpen,
  onFollow,
  onUnfollow,
}: CollaboratorSlotProps) {
  const intl = useIntl();
  const session = usePlatformOrNull()?.session;
  const { id, login, displayName, profileImageURL, stream } = member;
  // The member list can be a snapshot, older than the viewer's last follow.
  const { data } = useQuery(USER_FOLLOW_STATE_QUERY, {
    variables: { userID: id },
    skip: !session?.isLoggedIn,
  });
  const isFollowing = override ?? isFollowingUser(data?.user ?? member);
  const name = formatDisplayName(login, displayName);
  const label = collaboratorFollowLabel(intl, isFollowing);
  return (
    <View style={rowStyles.row} testID={`collaborator-${login}`}>
      <CoreInteractive
        accessibilityRole="link"
        accessibilityLabel={intl.formatMessage(rowMessages.openChannel, { name })}
        onPress={() => onOpen(member)}
        style={({ pressed }) => [
          rowStyles.row,
          rowStyles.fill,
          { paddingVertical: 0 },
          pressed && rowStyles.pressed,
        ]}
        testID={`collaborator-${login}-link`}
      >
        <Avatar size={AVATAR_SIZE} alt="" userLogin={login} src={profileImageURL} />
        <View style={rowStyles.fill}>
          <CoreText bold numberOfLines={1}>
            {name}
          </CoreText>
          {stream && (
            <View style={rowStyles.live}>
              <ChannelStatusIndicator />
              <CoreText type="caption" color="alt-2">
                {intl.formatMessage(messages.viewers, {
                  count: stream.viewersCount,
                  viewers: formatCompactNumber(intl, stream.viewersCount),
                })}
              </CoreText>
            </View>
          )}
        </View>
      </CoreInteractive>
      {id !== session?.userId && (
        <View>
          <Button
            size="small"
            variant={isFollowing ? 'secondary' : 'primary'}
            accessibilityLabel={`${label} ${name}`}
            onPress={() => (isFollowing ? onUnfollow : onFollow)(member)}
            testID={`collaborator-${login}-follow`}
          >
            {label}
          </Button>
        </View>
      )}
    </View>
  );
});
