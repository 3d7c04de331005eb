import { useEffect, useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  CoreText,
  ModalWindow,
  PageLoadFailure,
  SNACKBAR_DURATION,
  spacing,
  useSnackbar,
} from '#app/components';
import { noop, usePlatform, useTrack, useViewerId } from '#app/platform';
import { PortalCloseButton, PortalFrame, PortalLoadingCover } from '#app/portal/frame';
import { useAuth } from '#app/session';
import { useReloadContentClassification } from '../classification-reload';
import { setAgeVerificationOpen } from '../verification-session';
import { useAgeAssuranceHeartbeat } from './heartbeat';
import { messages } from './messages';
import { TechIssuePage, UnderAgePage } from './outcome-pages';
import { useAgeVerificationState } from './state';
import { AgeVerificationWorkflowView } from './workflow-view';

interface AgeVerificationFlowProps {
  channelId: string | undefined;
  channelLogin: string;
  /** Refetches the gate after a pass. By default, the gate of the channel's live stream. */
  reloadGate?(): Promise<unknown>;
}

/** The full-screen page on which a viewer proves their age to get past a channel's gate. */
export function AgeVerificationFlow({ channelId, channelLogin, reloadGate }: AgeVerificationFlowProps) {
  const { formatMessage } = useIntl();
  const { session } = usePlatform();
  const track = useTrack();
  const viewerId = useViewerId();
  const { isLoggedIn, logout } = useAuth();
  const { addSnackbar } = useSnackbar();
  const reloadClassification = useReloadContentClassification(channelId);
  const [hasReloadFailed, setReloadFailed] = useState(false);
  // Leaving the theatre closes the flow too; otherwise the next visit would start a verification unasked.
  useEffect(() => {
    setAgeVerificationOpen(channelLogin, true);
    return () => setAgeVerificationOpen(channelLogin, false);
  }, [channelLogin]);

  const rereadGate = reloadGate ?? reloadClassification;
  function liftGate(): void {
    setReloadFailed(false);
    rereadGate().then(
      () => setAgeVerificationOpen(channelLogin, false),
      () => setReloadFailed(true),
    );
  }
  const state = useAgeVerificationState({
    userIdentifier: viewerId
      ? { identifierType: 'USER_ID', value: viewerId }
      : { identifierType: 'DEVICE_ID', value: session.deviceId },
    tracking: useAgeAssuranceHeartbeat({ location: 'theatre', track }),
    onVerificationPassed() {
      addSnackbar({
        message: formatMessage(messages.pass),
        type: 'success',
        duration: SNACKBAR_DURATION.longest,
      });
      liftGate();
    },
  });
  /** Closes the flow. The close button and the back action both call it, so that neither skips the logout. */
  function close(): void {
    if (state.step === 'fail' && isLoggedIn) logout();
    // The vendor may have told the service of a pass, but not this page.
    if (state.step === 'workflow' && state.workflow) rereadGate().catch(noop);
    setAgeVerificationOpen(channelLogin, false);
  }

  const title = formatMessage(messages.title);
  return (
    <ModalWindow
      accessibilityLabel={title}
      animation="slide"
      onRequestClose={close}
      testID="age-verification"
    >
      <PortalFrame>
        <View style={styles.header}>
          <CoreText type="title" bold accessibilityRole="header">
            {title}
          </CoreText>
          <PortalCloseButton
            label={formatMessage(messages.close)}
            onPress={close}
            testID="age-verification-close"
          />
        </View>
        <View style={styles.body}>
          {/* The proof counts for whom it is made, so a signed-in viewer must have been named. */}
          {viewerId === undefined && <PortalLoadingCover testID="age-verification-viewer" />}
          {viewerId !== undefined && state.step === 'workflow' && (
            <AgeVerificationWorkflowView
              workflow={state.workflow}
              onStart={state.requestStart}
              onComplete={state.onComplete}
              errorMessage={formatMessage(messages.broken)}
            />
          )}
          {state.step === 'lost' && (
            <PageLoadFailure
              text={formatMessage(messages.broken)}
              onRetry={state.retry}
              testID="age-verification-start-failed"
            />
          )}
          {state.step === 'error' && <TechIssuePage />}
          {state.step === 'fail' && <UnderAgePage isLoggedIn={isLoggedIn} />}
          {state.step === 'pass' && !hasReloadFailed && (
            <PortalLoadingCover testID="age-verification-loading" />
          )}
          {hasReloadFailed && (
            <PageLoadFailure
              text={formatMessage(messages.broken)}
              onRetry={liftGate}
              testID="age-verification-reload-failed"
            />
          )}
        </View>
      </PortalFrame>
    </ModalWindow>
  );
}

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingStart: spacing.s0200,
    padding: spacing.s0100,
  },
  body: { flex: 1 },
});
