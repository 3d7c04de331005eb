import { View } from 'react-native';
import { LoadingSpinner, useTheme } from '#app/components';
import { portalStyles } from './styles';

/** Hides a web view while its page loads. */
export function PortalLoadingCover({ testID }: { testID: string }) {
  const backgroundColor = useTheme().colors.backgroundBody;
  return (
    <View style={[portalStyles.overlay, portalStyles.loading, { backgroundColor }]} testID={testID}>
      <LoadingSpinner size="large" delay={0} />
    </View>
  );
}
