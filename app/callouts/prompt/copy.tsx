/*
 * Renders a prompt's heading and, if there is one, a subheading, each cut off after two lines. An
 * empty or absent subheading adds no element, so a lone heading gets no gap beneath it.
 */
import { StyleSheet, View } from 'react-native';
import { CoreText, spacing } from '#app/components';

const TEST_ID = 'chat-prompt-copy';

const styles = StyleSheet.create({ copy: { gap: spacing.s0050 } });

interface ChatPromptCalloutCopyProps {
  heading: string;
  subheading?: string;
  align: 'center' | 'start';
}

/** The text of a prompt's page. */
export function ChatPromptCalloutCopy({ heading, subheading, align }: ChatPromptCalloutCopyProps) {
  // For "start" nothing is passed, which leaves the alignment to `CoreText`.
  const textAlign = align === 'center' ? 'center' : undefined;
  return (
    <View style={styles.copy} testID={TEST_ID}>
      <CoreText bold numberOfLines={2} textAlign={textAlign} testID={`${TEST_ID}-heading`}>
        {heading}
      </CoreText>
      {subheading ? (
        <CoreText numberOfLines={2} textAlign={textAlign} testID={`${TEST_ID}-subheading`}>
          {subheading}
        </CoreText>
      ) : null}
    </View>
  );
}
