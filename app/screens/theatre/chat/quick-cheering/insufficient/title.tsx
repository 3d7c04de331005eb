/*
 * Draws the heading that says how many Zibs are missing, with an icon inside the translated
 * sentence. Formatting the message gives text pieces and an icon element, which become separate
 * items of a wrapping row. A screen reader meets that row as one header with a plain label.
 */
import { Children, type ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, defineMessages, IconZibs, spacing } from '#app/components';

/**
 * The empty icon tag lets each translation choose where the glyph goes. The label has no tag,
 * because an accessibility label must be a plain string.
 */
const messages = defineMessages({
  title: { id: 'InsufficientZibs.title', defaultMessage: 'You need <icon></icon>{zibs, number} more' },
  label: {
    id: 'InsufficientZibs.titleLabel',
    defaultMessage: 'You need {zibs, plural, one {# more Zib} other {# more Zibs}}',
  },
});

const InsufficientZibsTitleGlyph = () => <IconZibs size={20} fillColor="textBase" />;

/** Sets the text pieces of a formatted message as headings, and leaves its elements as they are. */
const TitleChunks = ({ children }: { children: ReactNode }) =>
  Children.map(children, (chunk) =>
    typeof chunk === 'string' ? (
      <CoreText type="title" bold>
        {chunk.trim()}
      </CoreText>
    ) : (
      chunk
    ),
  );

export function InsufficientZibsTitle({ zibs }: { zibs: number }) {
  const { formatMessage } = useIntl();
  // For 70 the English message splits into "You need ", the glyph and "70 more". The glyph has a
  // key because it ends up in an array of children.
  return (
    <View
      accessible
      accessibilityRole="header"
      accessibilityLabel={formatMessage(messages.label, { zibs })}
      style={styles.row}
    >
      <TitleChunks>
        {formatMessage(messages.title, { zibs, icon: () => <InsufficientZibsTitleGlyph key="glyph" /> })}
      </TitleChunks>
    </View>
  );
}

/**
 * columnGap stands in for the spaces that TitleChunks trims off the text pieces.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    columnGap: spacing.s0050,
  },
});
