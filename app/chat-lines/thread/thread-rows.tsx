/*
 * Draws one row of a thread. ThreadRowView indents replies behind a coloured border, leaves the
 * parent flush, and wraps the caller's rendered line in ReplyHighlightRow, which adds a background
 * when active.
 */
import type { ReactNode, Ref } from 'react';
import { StyleSheet, View, type ViewInstance } from 'react-native';
import type { ChatEvent } from '#app/chat';
import { createThemeStyles, useTheme } from '#app/components';

export interface ThreadRow {
  kind: 'parent' | 'reply';
  line: ChatEvent;
}

const stylesOf = createThemeStyles(({ colors, spacing }) =>
  StyleSheet.create({
    highlight: { borderRadius: 4, backgroundColor: colors.backgroundMessageHighlighted },
    reply: {
      marginStart: spacing.s0200,
      paddingStart: spacing.s0200,
      borderStartWidth: 4,
      borderStartColor: colors.textAlt2,
    },
  }),
);

export function ReplyHighlightRow({ active, children }: { active: boolean; children?: ReactNode }) {
  // Called before the early return, because hooks must run in the same order on every render.
  const styles = stylesOf(useTheme());
  if (!active) return children;
  return (
    <View style={styles.highlight} testID="chat-thread-reply-highlight">
      {children}
    </View>
  );
}

export interface ThreadRowViewProps {
  row: ThreadRow;
  isReplyHighlighted: boolean;
  renderLine: (line: ChatEvent) => ReactNode;
  /**
   * Reaches the outer view, so measuring it includes the highlight. ThreadView uses it to scroll
   * the highlighted row into view.
   */
  ref?: Ref<ViewInstance>;
}

export function ThreadRowView({
  row: { kind, line },
  isReplyHighlighted,
  renderLine,
  ref,
}: ThreadRowViewProps) {
  const styles = stylesOf(useTheme());
  return (
    <View
      ref={ref}
      style={kind === 'parent' ? undefined : styles.reply}
      testID={kind === 'parent' ? 'chat-thread-parent' : 'chat-thread-reply'}
    >
      <ReplyHighlightRow active={isReplyHighlighted}>{renderLine(line)}</ReplyHighlightRow>
    </View>
  );
}
