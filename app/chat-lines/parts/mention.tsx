/*
 * Renders a mention inside a message, in colours that depend on its relationship to the viewer. A
 * mention of the viewer also gets a spoken label, which is formatted once and reused while the
 * `intl` object and the text stay the same.
 */
import { type IntlShape, useIntl } from 'react-intl';
import { StyleSheet, type TextStyle } from 'react-native';
import { createThemeStyles, defineMessages, FSI, PDI, useTheme } from '#app/components';
import type { MentionRelationship } from '../model/segments';
import { InlineText } from './elements';
import { rememberLatest } from './remember-latest';
import { needsIsolation } from './sentence';

const messages = defineMessages({
  mentionsYou: { id: 'ChatMention.mentionsYou', defaultMessage: '{mention} (mentions you)' },
});

const stylesOf = createThemeStyles(({ colors, radii }) =>
  StyleSheet.create({
    recipient: {
      color: colors.textChatMentioned,
      backgroundColor: colors.backgroundChatMentioned,
      borderRadius: radii.small,
    },
    sender: {
      color: colors.textChatMentioning,
      backgroundColor: colors.backgroundChatMentioning,
      borderRadius: radii.small,
    },
    default: { color: colors.textBase },
  }),
);

// Memoized: the name is always the viewer's.
const labelOf = rememberLatest((intl: IntlShape, mention: string) =>
  intl.formatMessage(messages.mentionsYou, { mention }),
);

export interface MentionPartProps {
  /** The mention as it was written. */
  text: string;
  relationship?: MentionRelationship;
  style?: TextStyle;
}

export function MentionPart({ text, relationship = 'default', style }: MentionPartProps) {
  const intl = useIntl();
  // The relationship is used as the key into the style sheet, so each value of MentionRelationship
  // needs a style of that name.
  const own: TextStyle = stylesOf(useTheme())[relationship];
  const label = relationship === 'recipient' ? labelOf(intl, text) : undefined;
  // The caller's style is spread last and wins: in a moderated mention, the colours that
  // MessageBody passes replace those of the relationship, while the rounded corners stay.
  return (
    <InlineText style={style ? { ...own, ...style } : own} accessibilityLabel={label} testID="chat-mention">
      {/* An isolated name doesn't count for the direction of the message that it begins. */}
      {needsIsolation(text) ? FSI + text + PDI : text}
    </InlineText>
  );
}
