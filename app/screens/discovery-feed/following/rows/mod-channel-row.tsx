/*
 * Renders a compact row for a live channel that the viewer moderates: avatar, name, one caption
 * line and viewer count. Its texts come from the channel and its stream, with fallbacks for
 * missing fields. Taps are reported through the shared card tracking before the parent's callback
 * runs, and the display is reported by way of the impression hook, which gets its measurements
 * from the row's onLayout.
 */
import { memo } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  Avatar,
  ChannelStatusIndicator,
  CoreInteractive,
  CoreText,
  formatCompactNumber,
} from '#app/components';
import { useViewerCount } from '../../model';
import { useFollowingRowImpression } from '../impressions';
import type { ChannelMenuTarget } from '../menu';
import type { LiveModChannel } from '../stores';
import { useFollowingCardTracking } from './card-tracking';
import { CATEGORY_A11Y_LABEL, formatViewers, rowMessages } from './messages';
import { PressableRow } from './pressable-row';

const AVATAR_SIZE = 40;

interface LiveModChannelRowProps {
  cellKey: string;
  channel: LiveModChannel;
  itemPosition: number;
  onOpenChannel(channel: LiveModChannel): void;
  onOpenProfile(login: string): void;
  onOpenMenu?(target: ChannelMenuTarget): void;
}

/** A live channel that the viewer moderates. Compact, since the channel also has a row under Live Now. */
export const LiveModChannelRow = memo(function LiveModChannelRow(props: LiveModChannelRowProps) {
  const { cellKey, channel, itemPosition, onOpenMenu } = props;
  const intl = useIntl();
  const { id: channelId, stream } = channel;
  const login = channel.login ?? '';
  // An empty display name falls back to the login, and a missing login to an empty string, so the
  // labels never show "null".
  const displayName = channel.displayName || login;
  const title = channel.broadcastSettings?.title;
  const categoryName = stream?.game?.displayName;
  const viewers = useViewerCount(stream);

  // The section name tells these events from those of the full row, which reports under
  // 'live_channels'.
  const { trackDisplay, trackClick } = useFollowingCardTracking('moderated_channels', {
    content: 'live',
    itemPosition,
    channelID: channelId,
    gameID: stream?.game?.id,
    category: categoryName,
    itemViewCount: viewers,
  });
  // The arrow function keeps whatever the hook might pass from being taken for tag names. This row
  // shows no tags, so its display event carries an empty tag set.
  const { onLayout } = useFollowingRowImpression(cellKey, () => trackDisplay(), false);

  // The reported component is 'card', whereas the full row reports 'video_thumbnail' for the same
  // tap.
  function openChannel(): void {
    trackClick('card');
    props.onOpenChannel(channel);
  }
  function openProfile(): void {
    trackClick('avatar');
    props.onOpenProfile(login);
  }
  // Handed on only if the parent passed onOpenMenu, so that a row without a menu gets no long
  // press and no menu action.
  const openMenu = () =>
    onOpenMenu?.({ channelId, login, displayName, gameName: categoryName, isLive: true });
  // Used for the avatar button and for the row's action, so both read the same. The avatar's own
  // alt is left empty because the button around it already has this label.
  const profileLabel = intl.formatMessage(rowMessages.openProfile, { displayName });

  // The caption drops missing parts before joining them: "Chess" without a title reads "Chess",
  // with no dot after it.
  return (
    <PressableRow
      labelParts={[
        displayName,
        formatViewers(intl, viewers),
        title,
        categoryName && intl.formatMessage(CATEGORY_A11Y_LABEL, { categoryName }),
      ]}
      actions={[{ name: 'openProfile', label: profileLabel, run: openProfile }]}
      onPress={openChannel}
      onOpenMenu={onOpenMenu && openMenu}
      onLayout={onLayout}
      testID={`following-mod-${login}`}
    >
      <CoreInteractive onPress={openProfile} accessibilityLabel={profileLabel}>
        <Avatar size={AVATAR_SIZE} userLogin={login} src={channel.profileImageURL} alt="" />
      </CoreInteractive>
      <View style={styles.details}>
        <CoreText bold numberOfLines={1}>
          {displayName}
        </CoreText>
        <CoreText type="caption" muted numberOfLines={1}>
          {[categoryName, title].filter(Boolean).join(' · ')}
        </CoreText>
      </View>
      <View style={styles.viewers}>
        <ChannelStatusIndicator />
        <CoreText type="caption" bold>
          {formatCompactNumber(intl, viewers)}
        </CoreText>
      </View>
    </PressableRow>
  );
});

/**
 * The details take the free width and push the viewer count to the row's end. Both center
 * themselves, because PressableRow aligns its children to the top.
 */
const styles = StyleSheet.create({
  details: { flex: 1, alignSelf: 'center', marginHorizontal: 8 },
  viewers: { flexDirection: 'row', alignItems: 'center', alignSelf: 'center', gap: 4 },
});
