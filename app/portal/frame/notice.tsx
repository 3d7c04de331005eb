import { StyleSheet, View } from 'react-native';
import { Button, CoreText, spacing } from '#app/components';

const styles = StyleSheet.create({
  notice: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.s0200,
    padding: spacing.s0400,
  },
});

interface PortalNoticeProps {
  text: string;
  action?: { label: string; onPress(): void };
  testID: string;
}

/** Stands in for a page that can't be shown. */
export const PortalNotice = ({ text, action, testID }: PortalNoticeProps) => (
  <View style={styles.notice} testID={testID}>
    <CoreText accessibilityRole="alert" textAlign="center">
      {text}
    </CoreText>
    {action && <Button onPress={action.onPress}>{action.label}</Button>}
  </View>
);
