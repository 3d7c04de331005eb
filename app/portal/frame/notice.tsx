import { StyleSheet, View } from 'react-native';
import { StatusText, spacing } from '#app/components';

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
  testID: string;
}

/** Replaces a page that can't be shown. `PageLoadFailure` is for one that can be tried again. */
export const PortalNotice = ({ text, testID }: PortalNoticeProps) => (
  <View style={styles.notice} testID={testID}>
    <StatusText textAlign="center">{text}</StatusText>
  </View>
);
