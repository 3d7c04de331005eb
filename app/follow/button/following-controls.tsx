/*
 * Draws the controls of a followed channel and passes their presses to the caller, keeping no
 * state. Each control is a `Cell`, which is either a labelled button or a bare icon; `hasLabels`
 * decides this for both. `fullWidth` decides whether they stretch over the row, and `hasLabels`
 * then also picks the way they divide it.
 */
import type { ReactNode, Ref } from 'react';
import { useIntl } from 'react-intl';
import { type HostInstance, StyleSheet, View } from 'react-native';
import {
  Button,
  type ButtonProps,
  CoreInteractive,
  defineMessages,
  IconNavFollowing,
  radii,
  spacing,
  useTheme,
} from '#app/components';
import { levelMessages, NOTIFICATION_GLYPH, type NotificationLevel } from '../notifications';
import { ProfileFollowingIcon } from './following-icon';

const messages = defineMessages({
  // The viewer follows already.
  following: { id: 'FollowButton.following', defaultMessage: 'Following' },
  followingLabel: { id: 'FollowButton.followingLabel', defaultMessage: 'Following {displayName}' },
  unfollowHint: { id: 'FollowButton.unfollowHint', defaultMessage: 'Asks whether to unfollow' },
  notificationsLabel: { id: 'FollowButton.notificationsLabel', defaultMessage: 'Notifications: {level}' },
});

/**
 * Maps a button size to its key in the theme's `buttonMetrics`, from which a compact cell takes
 * its height.
 */
const HEIGHTS = { small: 'heightSmall', default: 'heightDefault', large: 'heightLarge' } as const;

interface FollowingControlsProps extends Pick<ButtonProps, 'size' | 'fullWidth' | 'hitSlop' | 'iconGap'> {
  /**
   * If false, only icons are drawn; the texts remain available as accessibility labels.
   */
  hasLabels: boolean;
  channelDisplayName: string;
  /** The notification level. Without one there is no notification control. */
  level: NotificationLevel | undefined;
  menuAnchorRef: Ref<HostInstance>;
  onUnfollowPress(): void;
  onNotificationsPress(): void;
  testID: string;
}

/** The subdued buttons of a followed channel: one unfollows, the other opens the notification levels. */
export function FollowingControls(props: FollowingControlsProps) {
  const { size, fullWidth, hasLabels, hitSlop, iconGap, level, testID } = props;
  const { formatMessage } = useIntl();
  // For a cell `fullWidth` means that it has a label. A row can thus have the full width and still
  // hold compact cells, which `share` below stretches.
  const look = { size, fullWidth: hasLabels, hitSlop, iconGap };
  // False without the full width; React Native ignores a false style, so the cells then keep their
  // natural width.
  const share = fullWidth && (hasLabels ? styles.shareByLabel : styles.share);
  const iconSize = size === 'small' ? 16 : 20;
  // The fallback only keeps the lookup valid while there is no level; the glyph is drawn solely
  // inside the `level &&` branch.
  const Glyph = NOTIFICATION_GLYPH[level ?? 'NEVER'];
  const levelName = level && formatMessage(levelMessages[level]);
  return (
    <View style={styles.row}>
      <View style={share}>
        <Cell
          {...look}
          icon={IconNavFollowing}
          compact={<ProfileFollowingIcon size={iconSize} />}
          accessibilityLabel={formatMessage(messages.followingLabel, {
            displayName: props.channelDisplayName,
          })}
          accessibilityHint={formatMessage(messages.unfollowHint)}
          onPress={props.onUnfollowPress}
          testID={testID}
        >
          {formatMessage(messages.following)}
        </Cell>
      </View>
      {level && (
        <View ref={props.menuAnchorRef} collapsable={false} style={share}>
          <Cell
            {...look}
            icon={Glyph}
            compact={<Glyph size={iconSize} />}
            accessibilityLabel={formatMessage(messages.notificationsLabel, { level: levelName })}
            onPress={props.onNotificationsPress}
            testID={`${testID}-notifications`}
          >
            {levelName}
          </Cell>
        </View>
      )}
    </View>
  );
}

/** A labelled button if it has the full width; otherwise only `compact` shows. */
function Cell({ compact, ...button }: ButtonProps & { compact: ReactNode }) {
  const { colors, buttonMetrics } = useTheme();
  // Takes out what a bare pressable has no use for, the label in `children` included. The
  // remaining props, such as the press handler, the accessibility texts and the test ID, go to
  // `CoreInteractive`.
  const { fullWidth, size = 'default', icon, iconGap, children, ...pressable } = button;
  if (fullWidth) return <Button {...button} variant="secondary" />;
  // Applied as a minimum, so that taller content can still stretch the cell.
  const minHeight = buttonMetrics[HEIGHTS[size]];
  return (
    <CoreInteractive
      {...pressable}
      style={({ pressed }) => [
        styles.compact,
        { minHeight, backgroundColor: colors[pressed ? 'backgroundAlt' : 'backgroundButtonSecondary'] },
      ]}
    >
      {compact}
    </CoreInteractive>
  );
}

/**
 * With 200 points for two cells, `share` starts both at 64 and gives each 100. `shareByLabel`
 * starts from the width of the content and divides only what is left: cells of 80 and 100 points
 * become 90 and 110.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: spacing.s0100 },
  // A basis of 0 would leave them no width where the row is as wide as its content, as with large text.
  share: { flexGrow: 1, flexShrink: 1, flexBasis: 64 },
  // Halves would break a long level's name into two lines beside a short "Following".
  shareByLabel: { flexGrow: 1, flexShrink: 1 },
  compact: {
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: spacing.s0150,
    borderRadius: radii.rounded,
  },
});
