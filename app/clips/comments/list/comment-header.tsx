import { type IntlShape, useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreImage, CoreInteractive, CoreText, defineMessages, spacing } from '#app/components';
import { formatDisplayName } from '#app/platform';
import { type ClipComment, followDurationParts } from '../model';

const messages = defineMessages({
  now: { id: 'ClipComments.ageNow', defaultMessage: 'now' },
  minute: { id: 'ClipComments.ageMinutes', defaultMessage: '{count}m ago' },
  hour: { id: 'ClipComments.ageHours', defaultMessage: '{count}h ago' },
  day: { id: 'ClipComments.ageDays', defaultMessage: '{count}d ago' },
  week: { id: 'ClipComments.ageWeeks', defaultMessage: '{count}w ago' },
  edited: { id: 'ClipComments.edited', defaultMessage: '(edited)' },
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0050 },
  badge: { width: 16, height: 16 },
  name: { flexShrink: 1 },
});

function formatAge(intl: IntlShape, ageMs: number): string {
  const { unit, count } = followDurationParts(ageMs / 60_000);
  return intl.formatMessage(count === 0 ? messages.now : messages[unit], { count });
}

interface CommentHeaderProps {
  comment: ClipComment;
  isByCreator: boolean;
  nowMs: number;
  onPressAuthor?(): void;
  testID: string;
}

export function CommentHeader({ comment, isByCreator, nowMs, onPressAuthor, testID }: CommentHeaderProps) {
  const intl = useIntl();
  const name = (
    <CoreText type="caption" color={isByCreator ? 'link' : 'base'} bold numberOfLines={1}>
      {formatDisplayName(comment.authorLogin, comment.authorDisplayName)}
    </CoreText>
  );
  const notes = [
    comment.createdAtMs > 0 && formatAge(intl, nowMs - comment.createdAtMs),
    comment.editedAtMs !== null && intl.formatMessage(messages.edited),
  ];
  return (
    <View style={styles.row}>
      {comment.badges.map(({ id, imageUrlDouble, title }) =>
        imageUrlDouble ? (
          <CoreImage key={id} src={imageUrlDouble} alt={title ?? ''} style={styles.badge} />
        ) : null,
      )}
      {onPressAuthor ? (
        <CoreInteractive
          accessibilityRole="link"
          onPress={onPressAuthor}
          hitSlop={spacing.s0100}
          style={styles.name}
          testID={`${testID}-author`}
        >
          {name}
        </CoreInteractive>
      ) : (
        <View style={styles.name}>{name}</View>
      )}
      <CoreText type="caption" color="alt-2">
        {notes.filter(Boolean).join(' ')}
      </CoreText>
    </View>
  );
}
