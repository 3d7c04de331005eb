/*
 * Puts the password web view in a modal window with a close button. That button and the window's
 * own close request both call `onSudoAborted`, so leaving the window either way ends the step just
 * as an abort from the web view does.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { defineMessages, ModalWindow, spacing } from '#app/components';
import { PortalCloseButton, PortalFrame } from '../frame';
import { ChallengeSudoWebView, type ChallengeSudoWebViewProps } from '../sudo';

const messages = defineMessages({
  title: { id: 'PhoneVerification.password', defaultMessage: 'Confirm your password' },
  close: { id: 'PhoneVerification.closePassword', defaultMessage: 'Close' },
});

const styles = StyleSheet.create({ header: { flexDirection: 'row', padding: spacing.s0100 } });

/** The password step, in a window over the sheet. */
export function PasswordWindow(props: Omit<ChallengeSudoWebViewProps, 'accessibilityLabel'>) {
  const { formatMessage } = useIntl();
  // One text names both the window and the web view, which is why the props leave out
  // `accessibilityLabel`.
  const title = formatMessage(messages.title);
  return (
    <ModalWindow animation="slide" accessibilityLabel={title} onRequestClose={props.onSudoAborted}>
      <PortalFrame>
        <View style={styles.header}>
          <PortalCloseButton
            label={formatMessage(messages.close)}
            onPress={props.onSudoAborted}
            testID="phone-verification-password-close"
          />
        </View>
        <ChallengeSudoWebView {...props} accessibilityLabel={title} />
      </PortalFrame>
    </ModalWindow>
  );
}
