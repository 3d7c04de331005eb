/*
 * Lays out one comment as a row and supplies the reply button that can stand in it. The layout
 * puts `leading` at the side and stacks header, content and an optional row of actions in a column
 * that takes the rest of the width. Both components are stateless: the caller passes the parts in
 * as nodes, and a press goes straight to its `onPress`.
 */
import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  CoreInteractive,
  CoreText,
  defineMessages,
  IconReply,
  spacing,
  useMinimumHitArea,
} from '#app/components';

const messages = defineMessages({ reply: { id: '3CxkXI', defaultMessage: 'Reply' } });

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: spacing.s0150,
    paddingHorizontal: spacing.s0200,
  },
  dimmed: { opacity: 0.4 },
  column: { flex: 1 },
  content: { marginTop: spacing.s0050 },
  contentAboveActions: { marginTop: 10 },
  actions: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginTop: spacing.s0050,
  },
  reply: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0050 },
});

interface CommentItemLayoutProps {
  leading: ReactNode;
  header: ReactNode;
  content: ReactNode;
  /** The row of actions below the content, spread over its width. */
  leadingAction?: ReactNode;
  /**
   * Fades the whole row, its leading part and actions included, to 0.4 opacity; presses still
   * work.
   */
  isDimmed?: boolean;
  testID: string;
}

export function CommentItemLayout({
  leading,
  header,
  content,
  leadingAction,
  isDimmed,
  testID,
}: CommentItemLayoutProps) {
  return (
    <View style={[styles.row, isDimmed && styles.dimmed]} testID={testID}>
      {leading}
      <View style={styles.column}>
        {header}
        <View style={leadingAction ? styles.contentAboveActions : styles.content}>{content}</View>
        {leadingAction && <View style={styles.actions}>{leadingAction}</View>}
      </View>
    </View>
  );
}

/**
 * Without `onPress` the button still shows, but is disabled.
 */
export function CommentReplyButton({ onPress, testID }: { onPress?(): void; testID: string }) {
  // One string serves as both the visible text and the accessibility label, so the two can't drift
  // apart.
  const label = useIntl().formatMessage(messages.reply);
  const hitArea = useMinimumHitArea({ limits: { top: 10, bottom: 6 } });
  return (
    <CoreInteractive
      {...hitArea}
      disabled={!onPress}
      onPress={onPress}
      accessibilityLabel={label}
      style={styles.reply}
      testID={testID}
    >
      <IconReply size={20} fillColor="textLink" />
      <CoreText type="caption" color="link" bold>
        {label}
      </CoreText>
    </CoreInteractive>
  );
}
