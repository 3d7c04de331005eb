import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { Avatar, BackIcon, CoreText, defineMessages, IconButton, Pill, spacing } from '#app/components';

const messages = defineMessages({
  back: { id: 'UulyuD', defaultMessage: 'Back' },
  ownerTitle: { id: 'EV/tEx', defaultMessage: 'Stream Manager' },
  title: { id: 'hH3oQS', defaultMessage: 'Rur Idud' },
  live: { id: 'bMkvzM', defaultMessage: 'LIVE' },
});

interface ModViewChannel {
  displayName?: string | null;
  login?: string | null;
  avatarURL?: string | null;
  /** The stream's title. */
  title?: string | null;
  isLive?: boolean;
}

interface ModViewHeaderProps {
  channel: ModViewChannel | null | undefined;
  isOwner: boolean;
  onClose(): void;
}

export function ModViewHeader({ channel, isOwner, onClose }: ModViewHeaderProps) {
  const { formatMessage } = useIntl();
  return (
    <View style={styles.row} testID="mod-view-header">
      <IconButton
        variant="secondary"
        icon={<BackIcon size={20} fillColor="textBase" />}
        accessibilityLabel={formatMessage(messages.back)}
        onPress={onClose}
        testID="mod-view-back"
      />
      <Avatar
        size={32}
        alt={channel?.displayName ?? ''}
        userLogin={channel?.login}
        src={channel?.avatarURL}
        testID="mod-view-avatar"
      />
      <View style={styles.titles}>
        <CoreText type="title" bold accessibilityRole="header" numberOfLines={1}>
          {formatMessage(isOwner ? messages.ownerTitle : messages.title)}
        </CoreText>
        {channel?.title ? (
          <CoreText type="caption" color="alt-2" numberOfLines={1} testID="mod-view-stream-title">
            {channel.title}
          </CoreText>
        ) : null}
      </View>
      {channel?.isLive && (
        <View>
          <Pill type="live" label={formatMessage(messages.live)} testID="mod-view-live" />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s0100,
    paddingVertical: spacing.s0100,
    paddingStart: spacing.s0100,
    paddingEnd: spacing.s0200,
  },
  titles: { flex: 1, minWidth: 0 },
});
