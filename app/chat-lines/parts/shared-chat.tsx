/*
 * Draws the marks that tell where something in a shared chat comes from: an avatar beside a
 * message, an avatar with a glyph for a notice, and two one-line notes. The avatars need a profile
 * image and are left out without one; the spoken text for a notice is empty in the same case, so
 * the two stay in step. The notes differ only in icon, text and spacing, and share one layout.
 */
import type { ReactNode } from 'react';
import { type IntlShape, useIntl } from 'react-intl';
import { StyleSheet, Text, View } from 'react-native';
import {
  Avatar,
  createThemeStyles,
  defineMessages,
  type IconComponent,
  IconVisibilityShown,
  IconZibs,
  MAX_FONT_SIZE_MULTIPLIER,
  useTheme,
} from '#app/components';
import type { SharedChatChannelData } from '../surroundings/shared-chat';
import { InlineBox } from './elements';

/**
 * Two apostrophes are how the ICU message format writes one, so the name "Ana" gives "Ana's Shared
 * Chat session".
 */
const messages = defineMessages({
  icon: { id: 'SharedChat.icon', defaultMessage: 'Shared Chat Icon' },
  user: {
    id: 'SharedChat.user',
    defaultMessage: "This user is joining from {sourceDisplayName}''s Shared Chat session",
  },
  notice: {
    id: 'SharedChat.notice',
    defaultMessage: "This notice is from {sourceDisplayName}''s Shared Chat session",
  },
  sourceOnly: { id: 'SharedChat.sourceOnly', defaultMessage: "Only visible in {currentChannel}''s channel" },
  cheeredIn: { id: 'SharedChat.cheeredIn', defaultMessage: 'Cheered in {channel}' },
});

/**
 * Shared by the circle, the box that reserves its place in the line and the height given to
 * InlineBox, so that they change together.
 */
const AVATAR_SIZE = 22;

/** The colour of the ring around a channel's avatar; purple for a channel that never chose one. */
const ringColor = (primaryColorHex: string | null | undefined) =>
  primaryColorHex ? `#${primaryColorHex}` : '#9146FF';

/**
 * `gap` is 22 + 8 = 30 wide, which leaves 8 beside the circle. The margins of `glyph` pull it back
 * by 10 and down by 10, so that it overlaps the avatar's lower corner at the end side.
 */
const stylesOf = createThemeStyles(({ colors, fontFamily, radii }) =>
  StyleSheet.create({
    gap: { width: AVATAR_SIZE + 8 },
    circle: {
      width: AVATAR_SIZE,
      height: AVATAR_SIZE,
      borderRadius: radii.rounded,
      alignItems: 'center',
      justifyContent: 'center',
      overflow: 'hidden',
      backgroundColor: colors.backgroundBody,
    },
    noticeIcon: { flexDirection: 'row', alignItems: 'flex-start', flexShrink: 0 },
    frame: { width: 22, height: 22, borderRadius: radii.rounded, overflow: 'hidden' },
    ring: { borderWidth: 2, padding: 2, borderRadius: radii.rounded },
    glyph: {
      marginTop: 10,
      marginStart: -10,
      padding: 1,
      borderWidth: 1,
      borderColor: colors.borderBase,
      borderRadius: radii.rounded,
      overflow: 'hidden',
      backgroundColor: colors.backgroundBody,
    },
    note: { flexDirection: 'row', alignItems: 'center' },
    noteText: { flex: 1, fontFamily: fontFamily.bodyRegular, fontSize: 12, color: colors.textAlt2 },
  }),
);

export interface SharedChatIdentifiersPartProps {
  displayName: string;
  profileImageURL?: string | null;
  /**
   * Six digits or the like without a leading "#", which ringColor adds. Null, undefined and an
   * empty string all give the default colour.
   */
  primaryColorHex?: string | null;
  sentFromCurrentChannel?: boolean;
}

/** The channel that a message of a shared chat comes from. */
export function SharedChatIdentifiersPart({
  displayName,
  profileImageURL,
  primaryColorHex,
  sentFromCurrentChannel = false,
}: SharedChatIdentifiersPartProps) {
  const intl = useIntl();
  const styles = stylesOf(useTheme());
  // The reserved gap goes too, so a message without a picture starts further to the left or right.
  // The return must stay below the hooks, which have to run on every render.
  if (!profileImageURL) return null;
  // The border lies inside the fixed 22 of the circle. With 2 on each side, 18 remain for the
  // avatar of 14, so the ring appears without moving the text beside it.
  const ring = sentFromCurrentChannel
    ? { borderWidth: 2, borderColor: ringColor(primaryColorHex) }
    : { borderWidth: 0, borderColor: 'transparent' };
  // On the web, a height of 22 gives vertical margins of (18 - 22) / 2 = -2, which keep the avatar
  // from making its line taller.
  return (
    <InlineBox height={AVATAR_SIZE} style={styles.gap} testID="chat-shared-chat-identifiers-gap">
      <View
        style={[styles.circle, ring]}
        accessible
        accessibilityRole="image"
        accessibilityLabel={intl.formatMessage(messages.icon)}
        testID="chat-shared-chat-identifiers"
      >
        <Avatar
          size={14}
          userLogin={displayName}
          src={profileImageURL}
          alt={intl.formatMessage(messages.user, { sourceDisplayName: displayName })}
        />
      </View>
    </InlineBox>
  );
}

/** The source-channel text that screen readers get for a relayed notice. */
export const sharedChatNoticeAttribution = (
  intl: IntlShape,
  channel: SharedChatChannelData | null | undefined,
): string =>
  channel?.profileImageURL
    ? intl.formatMessage(messages.notice, { sourceDisplayName: channel.displayName ?? '' })
    : '';

export interface SharedChatNoticeIconPartProps {
  sourceChannelData: SharedChatChannelData;
  /** The notice's own glyph. */
  icon: ReactNode;
  isSourceChannelCreatorView: boolean;
  isCreatorView?: boolean;
}

export function SharedChatNoticeIconPart({
  sourceChannelData,
  icon,
  isSourceChannelCreatorView,
}: SharedChatNoticeIconPartProps) {
  const intl = useIntl();
  const styles = stylesOf(useTheme());
  const { displayName, profileImageURL, primaryColorHex } = sourceChannelData;
  // Nothing is drawn without a picture, not even the notice's own `icon`, so a caller that needs
  // the glyph in that case has to render it itself.
  if (!profileImageURL) return null;
  // The ring has no fixed size: an avatar of 20 with 2 of padding and 2 of border on each side
  // comes to 28. The plain frame stays at 22 and clips what goes beyond it.
  const frame = isSourceChannelCreatorView
    ? [styles.ring, { borderColor: ringColor(primaryColorHex) }]
    : styles.frame;
  return (
    <View style={styles.noticeIcon} testID="chat-shared-chat-notice-icon">
      <View style={frame}>
        <Avatar
          size={20}
          userLogin={displayName}
          src={profileImageURL}
          alt={sharedChatNoticeAttribution(intl, sourceChannelData)}
        />
      </View>
      <View style={styles.glyph}>{icon}</View>
    </View>
  );
}

interface NoteProps {
  icon: IconComponent;
  size: number;
  text: string;
  padding: { paddingTop: 2 } | { paddingBottom: 2 };
  /** The space beside the icon. A cheer's icon stands on the left in every language. */
  margin: { marginStart: 4 } | { marginLeft: 4 };
  testID: string;
}

/**
 * `icon` is renamed because JSX takes a lowercase tag for a built-in element. The text fills the
 * width that the icon leaves, and a longer one is cut off after one line.
 */
function Note({ icon: Icon, size, text, padding, margin, testID }: NoteProps) {
  const theme = useTheme();
  const styles = stylesOf(theme);
  return (
    <View style={[styles.note, padding]} testID={testID}>
      <Icon size={size} fillColor={theme.colors.textAlt2} />
      <Text
        maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}
        style={[styles.noteText, margin]}
        numberOfLines={1}
      >
        {text}
      </Text>
    </View>
  );
}

/**
 * For a message that only one channel's viewers see. The name is put into the translated sentence
 * as a value, so each language can place it where it belongs.
 */
export function SourceOnlyLine({ channelDisplayName }: { channelDisplayName: string }) {
  const text = useIntl().formatMessage(messages.sourceOnly, { currentChannel: channelDisplayName });
  return (
    <Note
      icon={IconVisibilityShown}
      size={17}
      text={text}
      padding={{ paddingBottom: 2 }}
      margin={{ marginStart: 4 }}
      testID="chat-source-only-line"
    />
  );
}

/**
 * Names the channel where a cheer was given. Its margin is a physical left one, unlike that of
 * SourceOnlyLine, which follows the layout's direction.
 */
export function SharedChatCheerAttribution({ channelDisplayName }: { channelDisplayName: string }) {
  const text = useIntl().formatMessage(messages.cheeredIn, { channel: channelDisplayName });
  return (
    <Note
      icon={IconZibs}
      size={14}
      text={text}
      padding={{ paddingTop: 2 }}
      margin={{ marginLeft: 4 }}
      testID="chat-shared-chat-cheer-attribution"
    />
  );
}
