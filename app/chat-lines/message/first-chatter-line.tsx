import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import type { ChatTextLine } from '#app/chat';
import { CoreText, createThemeStyles, defineMessages, useTheme } from '#app/components';
import type { ChatLineProps } from '../line-renderers';
import type { BadgeRegistry } from '../model/badges';
import { FilterableMessageRow } from './filterable-message-row';

const messages = defineMessages({
  header: { id: 'FirstChatterLine.header', defaultMessage: 'First Time Chatter' },
});

const stylesOf = createThemeStyles(({ colors, radii, spacing }) =>
  StyleSheet.create({
    frame: {
      marginVertical: spacing.s0050,
      marginHorizontal: 8,
      borderWidth: 1,
      borderColor: colors.borderFirstTimeChatter,
      borderRadius: radii.large,
    },
    header: {
      paddingHorizontal: spacing.s0100,
      paddingVertical: spacing.s0050,
      backgroundColor: colors.backgroundAlt,
      borderTopLeftRadius: radii.large,
      borderTopRightRadius: radii.large,
    },
  }),
);

export interface FirstChatterLineProps
  extends Pick<
    ChatLineProps,
    'currentUserLogin' | 'onPressUsername' | 'onReply' | 'onLongPressPause' | 'onLongPressMenuClose'
  > {
  event: ChatTextLine;
  badgeRegistry: BadgeRegistry;
}

/** Frames the first message that somebody ever sends here, so that the others can say hello. */
export function FirstChatterLine({ event, ...row }: FirstChatterLineProps) {
  const styles = stylesOf(useTheme());
  return (
    <View style={styles.frame} testID="chat-firstchatter-line">
      <View style={styles.header}>
        <CoreText bold testID="chat-firstchatter-header">
          {useIntl().formatMessage(messages.header)}
        </CoreText>
      </View>
      <FilterableMessageRow {...row} message={event} />
    </View>
  );
}
