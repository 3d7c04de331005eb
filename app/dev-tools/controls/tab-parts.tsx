import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { CoreText, StatusText, spacing, useTheme } from '#app/components';

interface PartProps {
  children?: ReactNode;
  testID?: string;
}

/** The space around a tab's content. */
export const TAB_PADDING = spacing.s0200;

/** A tab's content as a scrolling column. The `footer` stays in view below it. */
export const TabScroll = ({ footer, ...column }: PartProps & { footer?: ReactNode }) => (
  <>
    <ScrollView
      {...column}
      tabIndex={0}
      contentContainerStyle={styles.column}
      keyboardShouldPersistTaps="handled"
    />
    {footer}
  </>
);

export const Heading = (props: PartProps & { numberOfLines?: number }) => (
  <CoreText {...props} bold accessibilityRole="header" />
);

export const Note = (props: PartProps) => <CoreText {...props} type="caption" muted />;

/** The outcome of a tab's last action, as its footer. Renders nothing while the text is empty. */
export function StatusLine({ text, testID, children }: PartProps & { text: string }) {
  const { colors } = useTheme();
  if (!text) return null;
  return (
    <View style={[styles.status, { borderColor: colors.borderBase }]}>
      <StatusText type="caption" color="alt" testID={testID}>
        {text}
      </StatusText>
      {children}
    </View>
  );
}

export const Separator = () => (
  <View style={[styles.separator, { backgroundColor: useTheme().colors.borderBase }]} />
);

const styles = StyleSheet.create({
  column: { gap: spacing.s0100, padding: TAB_PADDING },
  status: {
    gap: spacing.s0100,
    paddingHorizontal: TAB_PADDING,
    paddingVertical: spacing.s0100,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  separator: { height: StyleSheet.hairlineWidth, marginVertical: spacing.s0100 },
});
