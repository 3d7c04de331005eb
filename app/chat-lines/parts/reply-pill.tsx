/*
 * Draws the small capsule that stands in a chat line for the message being replied to: a comments
 * icon and the parent author's name. The name passes through safeName before it is shown, and the
 * box flows with the text around it.
 */
import { StyleSheet } from 'react-native';
import { CoreText, createThemeStyles, IconComments, useTheme } from '#app/components';
import { safeName } from '../model/untrusted-text';
import { InlineBox, InlineText } from './elements';

/**
 * At 16 the capsule is lower than the text height of 18 that the web's InlineBox reckons with, so
 * it gets no negative margins there.
 */
export const PILL_BOX_HEIGHT = 16;

const stylesOf = createThemeStyles(({ colors }) =>
  StyleSheet.create({
    capsule: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 3,
      paddingHorizontal: 6,
      borderRadius: 10,
      backgroundColor: colors.backgroundAlt2,
    },
  }),
);

/** An inline pill with the name of the reply's parent author. */
export function InlineReplyPillPart({ parentDisplayName }: { parentDisplayName: string }) {
  const theme = useTheme();
  // The space after the box is part of the pill and separates it from the text that follows.
  return (
    <InlineText testID="chat-reply-inline-pill">
      <InlineBox
        height={PILL_BOX_HEIGHT}
        style={stylesOf(theme).capsule}
        testID="chat-reply-inline-pill-capsule"
      >
        <IconComments size={12} fillColor={theme.colors.textAlt2} testID="chat-reply-inline-pill-icon" />
        <CoreText type="caption" color="alt-2" bold>
          {safeName(parentDisplayName)}
        </CoreText>
      </InlineBox>{' '}
    </InlineText>
  );
}
