import { useRoute } from '@react-navigation/native';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, defineMessages } from '#app/components';

const messages = defineMessages({
  notBuilt: { id: 'Placeholder.notBuilt', defaultMessage: "This page isn't built yet." },
});

/** For routes whose screen isn't built yet. */
export function PlaceholderScreen() {
  const { name } = useRoute();
  return (
    <View style={styles.screen} testID="placeholder-screen">
      <CoreText type="title" bold>
        {name}
      </CoreText>
      <CoreText color="alt-2">{useIntl().formatMessage(messages.notBuilt)}</CoreText>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 8 },
});
