import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { CoreText, spacing, useTheme } from '#app/components';

interface PartProps {
  children?: ReactNode;
  testID?: string;
}

/** The space around a tab's content. */
export const TAB_PADDING = spacing.s0200;

/** A tab's content as a scrolling column. */
export const TabScroll = (props: PartProps) => (
  <ScrollView {...props} contentContainerStyle={styles.column} keyboardShouldPersistTaps="handled" />
);

export const Heading = (props: PartProps & { numberOfLines?: number }) => (
  <CoreText {...props} bold accessibilityRole="header" />
);

export const Note = (props: PartProps) => <CoreText {...props} type="caption" muted />;

/** The outcome of a tab's last action. Renders nothing while the text is empty. */
export const StatusLine = ({ text, testID }: { text: string; testID: string }) =>
  text ? (
    <View accessibilityLiveRegion="polite">
      <CoreText type="caption" color="alt" testID={testID}>
        {text}
      </CoreText>
    </View>
  ) : null;

export const Separator = () => (
  <View style={[styles.separator, { backgroundColor: useTheme().colors.borderBase }]} />
);

const styles = StyleSheet.create({
  column: { gap: spacing.s0100, padding: TAB_PADDING },
  separator: { height: StyleSheet.hairlineWidth, marginVertical: spacing.s0100 },
});
