import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { AuthorLabelPart, resolveAuthorColor } from '#app/chat-lines';
import {
  CoreText,
  createThemeStyles,
  defineMessages,
  IconButton,
  IconTrash,
  spacing,
  useTheme,
} from '#app/components';
import { useNow } from '#app/platform';
import { formatCommentDate, type VCMLComment } from './model';
import { CommentShareTag } from './share-tag';

const TEST_ID = 'mod-logs-comment';

const messages = defineMessages({
  noAuthor: { id: 'ModComment.noAuthor', defaultMessage: 'Unknown moderator' },
  from: { id: 'ModComment.from', defaultMessage: 'From {channel}’s channel' },
  fromElsewhere: { id: 'ModComment.fromElsewhere', defaultMessage: 'From another channel' },
  delete: { id: 'ModComment.deleteLabel', defaultMessage: 'Delete comment' },
});

const stylesOf = createThemeStyles(({ colors, radii }) =>
  StyleSheet.create({
    card: {
      flexDirection: 'row',
      alignItems: 'center',
      marginVertical: spacing.s0050,
      paddingStart: spacing.s0150,
      paddingEnd: spacing.s0050,
      paddingVertical: spacing.s0100,
      borderRadius: radii.large,
      backgroundColor: colors.backgroundAlt,
    },
    shared: { borderStartWidth: 3, borderStartColor: colors.fillBrand },
    content: { flex: 1, gap: spacing.s0050 },
    head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: spacing.s0100 },
  }),
);

interface CommentRowProps {
  comment: VCMLComment;
  isSharingAllowed: boolean;
  /** Deletes the comment; missing when the viewer may not. */
  onDelete?(): void;
}

export function CommentRow({ comment, isSharingAllowed, onDelete }: CommentRowProps) {
  const intl = useIntl();
  const styles = stylesOf(useTheme());
  const now = useNow(60_000);
  const { author, channel, isSharedFromAnotherChannel: isForeign } = comment;
  const channelEdge = channel?.primaryColorHex ? { borderStartColor: `#${channel.primaryColorHex}` } : null;
  return (
    <View style={[styles.card, isForeign && [styles.shared, channelEdge]]} testID={TEST_ID}>
      <View style={styles.content}>
        <View style={styles.head}>
          <CoreText>
            <AuthorLabelPart
              displayName={author?.displayName ?? intl.formatMessage(messages.noAuthor)}
              login={author?.login}
              color={author ? resolveAuthorColor(author.chatColor, author.login) : undefined}
            />
          </CoreText>
          <CoreText type="caption" color="alt-2">
            {formatCommentDate(comment.timestampMs, intl, now)}
          </CoreText>
          {isForeign ? (
            <CoreText type="caption" bold color="alt" testID={`${TEST_ID}-channel`}>
              {intl.formatMessage(channel ? messages.from : messages.fromElsewhere, {
                channel: channel?.login,
              })}
            </CoreText>
          ) : (
            <CommentShareTag
              isShareable={comment.isShareable}
              channelAllowSharedComments={isSharingAllowed}
              testID={TEST_ID}
            />
          )}
        </View>
        <CoreText testID={`${TEST_ID}-text`}>{comment.text}</CoreText>
      </View>
      {onDelete && (
        <IconButton
          icon={<IconTrash size={20} fillColor="textAlt2" />}
          accessibilityLabel={intl.formatMessage(messages.delete)}
          onPress={onDelete}
          testID={`${TEST_ID}-delete`}
        />
      )}
    </View>
  );
}
