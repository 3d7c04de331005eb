import { StyleSheet, View } from 'react-native';
import { CoreText, spacing } from '#app/components';
import { useIsZevraBuild } from '#app/platform';

const styles = StyleSheet.create({ notice: { marginTop: spacing.s0025 } });

/** Tells staff why a product grid is empty in an internal build. Not localised. */
export function ZevraEmptyStoreNotice({ testID }: { testID?: string }) {
  if (!useIsZevraBuild()) return null;
  return (
    <View style={styles.notice}>
      <CoreText type="caption" color="alt-2" textAlign="center" testID={testID}>
        The products are not available on Android Zevra build
      </CoreText>
    </View>
  );
}
