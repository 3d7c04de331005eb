/*
 * Draws one offline channel at a fixed height and at an absolute offset worked out from its
 * position, so the list can mount just a slice of its rows without moving the others. The same
 * offset goes to the impression tracking in place of a measured layout. A press is tracked and
 * opens the profile; a long press, or the matching accessibility action, opens the channel menu.
 */
import { memo, useEffect } from 'react';
import { useIntl } from 'react-intl';
import { Pressable, StyleSheet, View } from 'react-native';
import {
  Avatar,
  CoreText,
  defineMessages,
  formatPastRelativeDate,
  IconDJ,
  useTheme,
  VerifiedBadge,
} from '#app/components';
import { useNow } from '#app/platform';
import { LatencyNode } from '#app/telemetry';
import { type SectionImpressions, useFollowingRowImageGates } from '../impressions';
import {
  FOLLOWING_HORIZONTAL_PADDING,
  FOLLOWING_OFFLINE_HORIZONTAL_PADDING,
  FOLLOWING_ROW_VERTICAL_PADDING,
} from '../layout';
import { CHANNEL_MENU_A11Y_ACTION_NAME, type ChannelMenuTarget, channelMenuA11yAction } from '../menu';
import { useFollowingCardTracking } from '../rows';
import type { FollowedChannel } from './query';

const AVATAR_SIZE = 40;
/**
 * The list's height, the range of rows to mount and each row's `top` are all computed from this
 * number. A row drawn at another height would overlap its neighbours or leave gaps.
 */
export const OFFLINE_ROW_HEIGHT = AVATAR_SIZE + 2 * FOLLOWING_ROW_VERTICAL_PADDING;
/** The greatest text scale at which two lines fit the row's fixed height. */
const MAX_TEXT_SCALE = 1.4;

const messages = defineMessages({
  newVideos: {
    id: 'Following.newVideos',
    defaultMessage: '{count, plural, one {# new video} other {# new videos}}',
  },
  lastLive: { id: 'Following.lastLive', defaultMessage: 'Last live {when}' },
});

export interface OfflineRowActions {
  onOpenProfile(login: string): void;
  onOpenMenu(target: ChannelMenuTarget): void;
}

interface OfflineRowProps
  extends OfflineRowActions,
    Pick<SectionImpressions, 'registerRow' | 'unregisterRow'> {
  channel: FollowedChannel;
  newVideoCount: number;
  /**
   * The index in the whole ranked list, not in the mounted slice. It sets the row's offset and
   * goes into the tracking data.
   */
  itemPosition: number;
  /**
   * False while the row's place may still change. The row is then visible but ignores touches.
   */
  takesTaps: boolean;
  /**
   * Set by the list for rows on the first screen, and only when this section leads the tab.
   */
  gatesAppLoad: boolean;
}

export const OfflineChannelRow = memo(function OfflineChannelRow(props: OfflineRowProps) {
  const { channel, newVideoCount, itemPosition, registerRow, unregisterRow } = props;
  const { id, login, profileImageURL, roles, lastBroadcast } = channel;
  const intl = useIntl();
  const now = useNow(60_000);
  const { colors } = useTheme();
  const name = channel.displayName || login || '';
  const rowId = `offline-${id}`;
  // Position 0 sits at 0 and position 3 at three row heights, whichever rows are mounted.
  const top = itemPosition * OFFLINE_ROW_HEIGHT;

  const { trackDisplay, trackClick } = useFollowingCardTracking('offline_channels', {
    content: 'offline',
    itemPosition,
    channelID: id,
    isParticipatingDJ: roles?.isParticipatingDJ,
  });
  // The row's place is known without measuring, and a browser reports no layout when a row only moves.
  useEffect(() => {
    // The object mimics a layout event, with only `y` and `height`. When sorting changes `top`,
    // the cleanup unregisters the row at its old place before this registers it at the new one.
    registerRow(rowId, { nativeEvent: { layout: { y: top, height: OFFLINE_ROW_HEIGHT } } }, trackDisplay);
    return () => unregisterRow(rowId);
  }, [rowId, top, trackDisplay, registerRow, unregisterRow]);
  // The avatar calls `settleAvatar` on load and on error alike, so an image that fails to load
  // settles too.
  const { gating, avatarReady, settleAvatar } = useFollowingRowImageGates({
    id: rowId,
    inFirstPass: props.gatesAppLoad,
    hasThumbnailImage: false,
    hasAvatarImage: !!profileImageURL,
  });

  const when = lastBroadcast?.startedAt && formatPastRelativeDate(lastBroadcast.startedAt, intl, now);
  // New videos win over the date: a count of 1 gives "1 new video" and 3 gives "3 new videos",
  // even if the last broadcast is known. With a count of 0 and no broadcast date this is falsy,
  // and the second line and its part of the accessibility label are left out.
  const detail =
    newVideoCount > 0
      ? intl.formatMessage(messages.newVideos, { count: newVideoCount })
      : when && intl.formatMessage(messages.lastLive, { when });
  // Passes the resolved `name`, so the menu's title matches the row even when that is the login.
  const openMenu = () =>
    props.onOpenMenu({ channelId: id, login, displayName: name, isPartner: roles?.isPartner, isLive: false });

  return (
    <Pressable
      style={({ pressed }) => [
        styles.row,
        { top },
        pressed && { backgroundColor: colors.backgroundInteractableActive },
      ]}
      pointerEvents={props.takesTaps ? 'auto' : 'none'}
      accessibilityRole="button"
      accessibilityLabel={detail ? `${name}, ${detail}` : name}
      accessibilityActions={[channelMenuA11yAction(intl)]}
      onAccessibilityAction={({ nativeEvent }) => {
        if (nativeEvent.actionName === CHANNEL_MENU_A11Y_ACTION_NAME) openMenu();
      }}
      onPress={() => {
        // Tracked before the login is checked, so a press counts even if there is no profile to
        // open.
        trackClick('channel');
        if (login) props.onOpenProfile(login);
      }}
      onLongPress={openMenu}
      testID={login ? `following-offline-${login}` : undefined}
    >
      {gating && <LatencyNode name="FollowingOfflineAvatar" ready={avatarReady} />}
      <Avatar
        size={AVATAR_SIZE}
        src={profileImageURL}
        userLogin={login}
        alt=""
        onLoad={settleAvatar}
        onError={settleAvatar}
      />
      <View style={styles.texts}>
        <View style={styles.nameLine}>
          <View style={styles.name}>
            <CoreText bold numberOfLines={1} maxFontSizeMultiplier={MAX_TEXT_SCALE}>
              {name}
            </CoreText>
          </View>
          {roles?.isPartner && <VerifiedBadge size={14} fillColor="fillBrand" />}
          {roles?.isParticipatingDJ && <IconDJ size={14} fillColor="textAlt2" />}
        </View>
        {!!detail && (
          <CoreText
            type="caption"
            color={newVideoCount > 0 ? 'link' : 'alt-2'}
            numberOfLines={1}
            maxFontSizeMultiplier={MAX_TEXT_SCALE}
          >
            {detail}
          </CoreText>
        )}
      </View>
    </Pressable>
  );
});

/**
 * The row's horizontal padding is the exact opposite of the section's margin. The two cancel out,
 * so the content keeps the tab's inset while the pressed background covers the padding as well.
 */
const styles = StyleSheet.create({
  row: {
    position: 'absolute',
    userSelect: 'none',
    width: '100%',
    height: OFFLINE_ROW_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: FOLLOWING_HORIZONTAL_PADDING - FOLLOWING_OFFLINE_HORIZONTAL_PADDING,
  },
  texts: { flexShrink: 1, marginStart: 8 },
  nameLine: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  name: { flexShrink: 1 },
});
