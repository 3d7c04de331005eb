/*
 * Shows the chat message that the card is about, and the buttons that act on it. The preview box
 * only displays its props: badges, the author's coloured name and the text. The quick actions call
 * the handlers they are given and change nothing themselves. The two components don't depend on
 * each other, but share the styles and add different suffixes to testID, so a parent can pass the
 * same one to both.
 */
import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, Text, View } from 'react-native';
import { readableColor } from '#app/chat';
import { AuthoredText } from '#app/chat-lines';
import {
  Button,
  CoreImage,
  CoreText,
  createThemeStyles,
  defineMessages,
  IconReply,
  IconTrash,
  spacing,
  useTheme,
} from '#app/components';
import type { ViewerCardBadge } from './badge-gallery';

const messages = defineMessages({
  reply: { id: 'ViewerCard.reply', defaultMessage: 'Reply' },
  delete: { id: 'ViewerCard.delete', defaultMessage: 'Delete' },
  deleted: { id: 'ViewerCard.deleted', defaultMessage: 'Deleted' },
});

const stylesOf = createThemeStyles(({ colors, fontFamily, radii }) =>
  StyleSheet.create({
    box: {
      flexDirection: 'row',
      gap: spacing.s0100,
      padding: spacing.s0150,
      borderRadius: radii.large,
      backgroundColor: colors.backgroundButtonSecondary,
    },
    badges: { flexDirection: 'row', gap: spacing.s0050, paddingTop: 1 },
    badge: { width: 18, height: 18 },
    text: { flex: 1 },
    actions: { flexDirection: 'row', gap: spacing.s0100 },
    name: { fontFamily: fontFamily.headingMedium },
  }),
);

export interface MessagePreviewBoxProps {
  /** The message's text as chat renders it, inline in other text. */
  body: ReactNode;
  displayName: string;
  /** The channel's colour, as six hex digits without "#". */
  primaryColorHex?: string | null;
  /**
   * Has an effect only together with primaryColorHex; the theme's own text colour is used as it
   * is.
   */
  useHighContrastColors: boolean;
  /**
   * The badge's id is the React key and must be unique in the list, whereas testID is built from
   * setID.
   */
  badges?: readonly ViewerCardBadge[];
  testID: string;
}

/** The message from which the card was opened. */
export function MessagePreviewBox(props: MessagePreviewBoxProps) {
  const { body, displayName, primaryColorHex, useHighContrastColors, badges = [], testID } = props;
  const theme = useTheme();
  const styles = stylesOf(theme);
  let color = theme.colors.textBase;
  // "1E90FF" becomes "#1E90FF" here, and readableColor then gets the form with "#". Without high
  // contrast the channel's colour is used unchanged, and without a colour the name looks like the
  // rest of the text.
  if (primaryColorHex) {
    color = `#${primaryColorHex}`;
    if (useHighContrastColors) color = readableColor(color, theme.appearance);
  }
  return (
    <View style={styles.box} testID={`${testID}-message-preview`}>
      {badges.length > 0 && (
        <View style={styles.badges}>
          {badges.map(({ id, setID, title, image2x }) => (
            <CoreImage
              key={id}
              src={image2x}
              alt={title}
              resizeMode="contain"
              style={styles.badge}
              testID={`${testID}-message-preview-badge-${setID}`}
            />
          ))}
        </View>
      )}
      <View style={styles.text}>
        <CoreText testID={`${testID}-message-preview-body`}>
          <AuthoredText author={<Text style={[styles.name, { color }]}>{displayName}</Text>}>
            {body}
          </AuthoredText>
        </CoreText>
      </View>
    </View>
  );
}

export interface MessageQuickActionsProps {
  /**
   * Disables both buttons instead of hiding them, and the delete button then reads "Deleted", so
   * the row keeps its place once the message is gone.
   */
  isDeleted: boolean;
  /** Starts a reply. Without its handler, an action is hidden. */
  onReply?: () => void;
  onDelete?: () => void;
  testID: string;
}

/** What can be done about the message itself. */
export function MessageQuickActions({ isDeleted, onReply, onDelete, testID }: MessageQuickActionsProps) {
  const { formatMessage } = useIntl();
  const styles = stylesOf(useTheme());
  // With no handler at all the container goes too, so that no empty row is left in the layout.
  if (!onReply && !onDelete) return null;
  return (
    <View style={styles.actions} testID={`${testID}-message-actions`}>
      {onReply && (
        <Button
          size="small"
          variant="secondary"
          icon={IconReply}
          disabled={isDeleted}
          onPress={onReply}
          testID={`${testID}-message-reply`}
        >
          {formatMessage(messages.reply)}
        </Button>
      )}
      {onDelete && (
        <Button
          size="small"
          variant="secondary"
          icon={IconTrash}
          disabled={isDeleted}
          onPress={onDelete}
          testID={`${testID}-message-delete`}
        >
          {formatMessage(isDeleted ? messages.deleted : messages.delete)}
        </Button>
      )}
    </View>
  );
}
