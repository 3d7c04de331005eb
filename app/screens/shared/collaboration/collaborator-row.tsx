import { useIntl } from 'react-intl';
import { View } from 'react-native';
import {
  Avatar,
  Button,
  ChannelStatusIndicator,
  CoreInteractive,
  CoreText,
  formatCompactNumber,
  shortCount,
} from '#app/components';
import { formatDisplayName, useIsOwnChannel } from '#app/platform';
import { collaborationMessages } from './messages';
import { AVATAR_SIZE, rowMessages, rowStyles } from './row';
import type { CollaborationSheetUser } from './sheet-user';

export interface CollaboratorRowProps {
  member: CollaborationSheetUser;
  isFollowing: boolean;
  followLabel: string;
  onOpen(member: CollaborationSheetUser): void;
  onFollow(member: CollaborationSheetUser): void;
  onUnfollow(member: CollaborationSheetUser): void;
}

/** One member: a link to their channel, and the follow button. */
export function CollaboratorRow({
  member,
  isFollowing,
  followLabel,
  onOpen,
  onFollow,
  onUnfollow,
}: CollaboratorRowProps) {
  const intl = useIntl();
  const { id, login, displayName, profileImageURL, stream } = member;
  const name = formatDisplayName(login, displayName);
  const isOwnChannel = useIsOwnChannel(id);
  return (
    <View style={rowStyles.row} testID={`collaborator-${login}`}>
      <CoreInteractive
        accessibilityRole="link"
        accessibilityLabel={intl.formatMessage(rowMessages.openChannel, { name })}
        labelReplacesText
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
                {intl.formatMessage(collaborationMessages.viewers, {
                  count: shortCount(stream.viewersCount),
                  viewers: formatCompactNumber(intl, stream.viewersCount),
                })}
              </CoreText>
            </View>
          )}
        </View>
      </CoreInteractive>
      {!isOwnChannel && (
        <Button
          size="small"
          variant={isFollowing ? 'secondary' : 'primary'}
          accessibilityLabel={`${followLabel} ${name}`}
          onPress={() => (isFollowing ? onUnfollow : onFollow)(member)}
          testID={`collaborator-${login}-follow`}
        >
          {followLabel}
        </Button>
      )}
    </View>
  );
}
