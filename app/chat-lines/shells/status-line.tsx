/*
 * Lays out notices as one full-width row that screen readers take as a single text element, with
 * `StatusSentence` for those that are just a string.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { CoreText } from '#app/components';
import { useChatRowHorizontalPaddingStyle } from '../surroundings/row-settings';

const styles = StyleSheet.create({ line: { width: '100%', padding: 6 } });

export interface StatusLineProps {
  children?: ReactNode;
  testID?: string;
}

/** The plain row of notices that are one sentence. */
export function StatusLine({ children, testID = 'chat-status-line' }: StatusLineProps) {
  const style = useChatRowHorizontalPaddingStyle(styles.line);
  return (
    <View style={style} accessible accessibilityRole="text" testID={testID}>
      {children}
    </View>
  );
}

/**
 * The `testID` goes to the row, not to the text inside it, and replaces the row's default.
 */
export const StatusSentence = ({ text, testID }: { text: string; testID: string }) => (
  <StatusLine testID={testID}>
    <CoreText color="alt-2">{text}</CoreText>
  </StatusLine>
);
