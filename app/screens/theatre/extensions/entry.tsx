import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { defineMessages, IconButton, IconExtensions } from '#app/components';
import { useTheatreSelector } from '#app/theatre-session';
import { hasInstalledExtensions, useInstalledExtensions } from './installed';

const messages = defineMessages({
  toggle: { id: 'ExtensionsEntry.toggle', defaultMessage: 'Toggle Extensions' },
  label: { id: 'ExtensionsEntry.label', defaultMessage: 'Extensions' },
});

export function ExtensionsEntryButton({
  onPress,
  testID = 'extensions-entry-button',
}: {
  onPress(): void;
  testID?: string;
}) {
  const { formatMessage } = useIntl();
  return (
    <View style={styles.button}>
      <IconButton
        suppressPressedBackground
        icon={<IconExtensions size={24} fillColor="textAlt" />}
        accessibilityLabel={formatMessage(messages.toggle)}
        onPress={onPress}
        testID={testID}
      />
    </View>
  );
}

/** The way into the extensions sheet, in the form of a menu entry. Null while the channel has no extensions. */
export function useExtensionsEntry() {
  const { formatMessage } = useIntl();
  const installed = useInstalledExtensions();
  const setOpen = useTheatreSelector((state) => state.setExtensionsOpen);
  if (!hasInstalledExtensions(installed)) return null;
  const label = formatMessage(messages.label);
  return { name: 'extensions', icon: IconExtensions, label, onPress: () => setOpen(true) };
}

// The area that takes the touches is taller than the line in which the button stands.
const styles = StyleSheet.create({ button: { marginVertical: -6 } });
