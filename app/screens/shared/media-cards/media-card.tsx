/*
 * Lays out a media frame with labels above a row of avatar, texts and an options button. The
 * caller supplies the picture and the finished label strings, and the card adds the presses and
 * the accessibility. A single list of actions serves screen readers through the thumbnail, while
 * touch users reach the same handlers through separate targets. The options menu opens as a sheet
 * through the function of `useOpenSheet`, not as a child of the card.
 */
import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { Pressable, StyleSheet, View } from 'react-native';
import {
  Avatar,
  CoreInteractive,
  CoreText,
  defineMessages,
  IconButton,
  IconMore,
  MediaCardStat,
  PRESS_ACTIONS,
  radii,
  spacing,
  useOpenSheet,
  useTheme,
} from '#app/components';
import { type MediaCardOption, MediaCardOptionsSheet } from './media-card-options';
import type { MediaCardText } from './media-card-text';

const AVATAR_SIZE = 40;

const messages = defineMessages({
  profile: { id: 'MediaCard.profile', defaultMessage: 'Open the profile of {name}' },
  options: { id: 'MediaCard.options', defaultMessage: 'More options for {name}' },
});

export interface MediaCardProps {
  /** The content of the card's 16:9 frame. */
  media: ReactNode;
  /**
   * Labels that are undefined are left out of both the frame and the spoken label.
   */
  text: MediaCardText;
  /** Shows the status in the live colour. */
  isLive?: boolean;
  title?: string | null;
  /**
   * Without its own `onPress`, the avatar and the name fall back to the card's `onPress`, and
   * screen readers get no separate profile action.
   */
  broadcaster: { name: string; login?: string | null; avatarURL?: string | null; onPress?(): void };
  /** Rendered under the name, such as tags. */
  footer?: ReactNode;
  /**
   * When empty, the button and the menu action are both absent.
   */
  options?: readonly MediaCardOption[];
  onPress(): void;
  /** Called when the viewer opens the options. */
  onOptionsPress?(): void;
  /**
   * Also the prefix for the ids of the parts: "-open", "-broadcaster" and "-options".
   */
  testID: string;
}

/** The card of a stream or a video: its thumbnail with three labels, then avatar, title, name and options. */
export function MediaCard({
  media,
  text,
  isLive = false,
  title,
  broadcaster,
  footer,
  options = [],
  onPress,
  onOptionsPress,
  testID,
}: MediaCardProps) {
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  const openSheet = useOpenSheet();
  const { name } = broadcaster;
  const { statusText, statText, dateText } = text;
  const profileLabel = formatMessage(messages.profile, { name });
  const optionsLabel = formatMessage(messages.options, { name });

  // Shared by the button and the accessibility action, so `onOptionsPress` is called either way.
  // An option run directly from the accessibility actions doesn't pass through here.
  function openOptions(): void {
    onOptionsPress?.();
    openSheet(MediaCardOptionsSheet, testID, { title: name, options, testID: 'media-card-options' });
  }

  // Each entry pairs what the platform needs with the function to run. `run` is stripped before
  // the list goes to the pressable, and the handler finds it again by name, so names have to be
  // unique. The "option:" prefix keeps an option whose key is "options" apart from the entry that
  // opens the menu.
  const actions = [
    ...PRESS_ACTIONS.map((action) => ({ ...action, run: onPress })),
    ...(broadcaster.onPress ? [{ name: 'broadcaster', label: profileLabel, run: broadcaster.onPress }] : []),
    ...(options.length > 0 ? [{ name: 'options', label: optionsLabel, run: openOptions }] : []),
    ...options.map(({ key, label, onPress }) => ({ name: `option:${key}`, label, run: onPress })),
  ];

  // The pressable comes last in the frame so that it lies over the picture and the labels and
  // takes every touch there. The labels are hidden from screen readers because its own label
  // already reads them out, skipping empty parts.
  return (
    <View style={styles.card} testID={testID}>
      <View style={[styles.frame, { backgroundColor: colors.backgroundElevation1 }]}>
        {media}
        <View aria-hidden style={styles.labels}>
          {statusText &&
            (isLive ? (
              <View style={[styles.live, { backgroundColor: colors.fillLive }]}>
                <CoreText type="caption" bold color="overlay" transform="uppercase">
                  {statusText}
                </CoreText>
              </View>
            ) : (
              <MediaCardStat>{statusText}</MediaCardStat>
            ))}
        </View>
        <View aria-hidden style={styles.labels}>
          {statText && <MediaCardStat>{statText}</MediaCardStat>}
          {dateText && <MediaCardStat>{dateText}</MediaCardStat>}
        </View>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={[name, title, statusText, statText, dateText].filter(Boolean).join(', ')}
          accessibilityActions={actions.map(({ run: _, ...action }) => action)}
          onAccessibilityAction={({ nativeEvent }) =>
            actions.find((action) => action.name === nativeEvent.actionName)?.run()
          }
          onPress={onPress}
          style={StyleSheet.absoluteFill}
          testID={`${testID}-open`}
        />
      </View>
      <View style={styles.details}>
        <CoreInteractive
          accessibilityLabel={broadcaster.onPress ? profileLabel : name}
          onPress={broadcaster.onPress ?? onPress}
          hitSlop={spacing.s0050}
          testID={`${testID}-broadcaster`}
        >
          <Avatar src={broadcaster.avatarURL} userLogin={broadcaster.login} alt="" size={AVATAR_SIZE} />
        </CoreInteractive>
        <View style={styles.texts}>
          {/* Shortcuts for the finger: screen readers reach the same actions through the thumbnail. */}
          <Pressable accessible={false} tabIndex={-1} onPress={onPress}>
            <CoreText bold numberOfLines={1}>
              {title}
            </CoreText>
          </Pressable>
          <Pressable
            accessible={false}
            tabIndex={-1}
            onPress={broadcaster.onPress ?? onPress}
            style={styles.name}
          >
            <CoreText color="alt-2" numberOfLines={1}>
              {name}
            </CoreText>
          </Pressable>
          {footer}
        </View>
        {options.length > 0 && (
          <IconButton
            icon={<IconMore size={20} />}
            accessibilityLabel={optionsLabel}
            onPress={openOptions}
            testID={`${testID}-options`}
          />
        )}
      </View>
    </View>
  );
}

/**
 * The frame's height follows from its width, and its overflow is clipped to the rounded corners.
 * The texts take the width left between avatar and button. The name is only as wide as its text,
 * so the empty space beside it doesn't open the profile.
 */
const styles = StyleSheet.create({
  card: { gap: spacing.s0100 },
  frame: {
    aspectRatio: 16 / 9,
    justifyContent: 'space-between',
    borderRadius: radii.medium,
    overflow: 'hidden',
  },
  labels: { flexDirection: 'row', justifyContent: 'space-between', padding: spacing.s0100 },
  live: { paddingHorizontal: spacing.s0050, borderRadius: radii.small },
  details: { flexDirection: 'row', alignItems: 'flex-start', gap: spacing.s0100 },
  texts: { flex: 1 },
  name: { alignSelf: 'flex-start', maxWidth: '100%' },
});
