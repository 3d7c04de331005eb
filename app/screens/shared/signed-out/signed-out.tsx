import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { Button, CoreText, defineMessages, spacing } from '#app/components';
import { useOpenLogin } from '#app/session';

const messages = defineMessages({
  title: { id: 'HostActivity.signedOut', defaultMessage: 'You aren’t logged in' },
  logIn: { id: 'Following.logIn', defaultMessage: 'Log in' },
});

/** Replaces a page that needs a login. The host may open one with a login that has ended. */
export function SignedOut({ loginSource, testID }: { loginSource: string; testID: string }) {
  const { formatMessage } = useIntl();
  const openLogin = useOpenLogin(loginSource);
  return (
    <View style={styles.page} testID={testID}>
      <CoreText type="title" bold textAlign="center" accessibilityRole="header">
        {formatMessage(messages.title)}
      </CoreText>
      <Button onPress={openLogin} testID={`${testID}-log-in`}>
        {formatMessage(messages.logIn)}
      </Button>
    </View>
  );
}

const styles = StyleSheet.create({
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.s0200,
    padding: spacing.s0200,
  },
});
