import { StackActions } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { useIntl } from 'react-intl';
import { ScrollView, StyleSheet } from 'react-native';
import {
  Button,
  CoreText,
  defineMessages,
  Layout,
  LoadingSpinner,
  loadFailureMessages,
  ModalSnackbarHost,
  noteArrival,
  SafeAreaView,
  useTheme,
} from '#app/components';
import { useAppNavigation } from '#app/navigation';
import { clock, isWebUrl, links, useRepeat } from '#app/platform';
import {
  AuthError,
  type AuthErrorCode,
  type DeviceAuthorization,
  dropPendingLogin,
  keepPendingLogin,
  readPendingLogin,
  useAuth,
} from '#app/session';

const messages = defineMessages({
  instruction: {
    id: 'Login.instruction',
    defaultMessage: 'Open {address} on any device and enter this code:',
  },
  title: { id: 'Login.title', defaultMessage: 'Log in to Vexora' },
  open: { id: 'Login.open', defaultMessage: 'Open the page here' },
  waiting: { id: 'Login.waiting', defaultMessage: 'This page closes by itself once you have approved.' },
  expired: { id: 'Login.expired', defaultMessage: 'The code has expired.' },
  failed: { id: 'Login.failed', defaultMessage: "We couldn't log you in." },
  retry: { id: 'Login.retry', defaultMessage: 'Get a new code' },
  cancel: { id: 'Login.cancel', defaultMessage: 'Not now' },
});

/** The polling interval for a service that names none: the device grant's standard. */
const DEFAULT_INTERVAL_SECONDS = 5;

/** How long to look for an earlier code. A key store that is stuck never answers, and somebody may log in all the same. */
const KEPT_CODE_WAIT_MS = 2000;

/** The code of an earlier run; null if there is none, or the key store doesn't answer in time. */
const findKeptCode = (): Promise<DeviceAuthorization | null> =>
  Promise.race([
    readPendingLogin(),
    new Promise<null>((resolve) => clock().setTimeout(() => resolve(null), KEPT_CODE_WAIT_MS)),
  ]);

type Login =
  | { step: 'starting' }
  | { step: 'waiting'; grant: DeviceAuthorization }
  | { step: 'ended'; reason: AuthErrorCode };

/** Asks for a code and waits until the viewer has approved it somewhere. A restart of the app goes on with the same code. */
function useDeviceLogin(onDone: () => void) {
  const { beginLogin, awaitApproval } = useAuth();
  const [attempt, setAttempt] = useState(0);
  const [login, setLogin] = useState<Login>({ step: 'starting' });

  // biome-ignore lint/correctness/useExhaustiveDependencies: one login for each attempt
  useEffect(() => {
    const controller = new AbortController();
    const { signal } = controller;
    const show = (next: Login) => {
      if (!signal.aborted) setLogin(next);
    };
    async function run() {
      const pending = await findKeptCode();
      const grant = pending ?? (await beginLogin());
      if (signal.aborted) return;
      if (!pending) keepPendingLogin(grant);
      show({ step: 'waiting', grant });
      const isApproved = await awaitApproval(
        grant.device_code,
        grant.interval ?? DEFAULT_INTERVAL_SECONDS,
        signal,
      );
      if (!isApproved) show({ step: 'ended', reason: 'expired' });
      else if (!signal.aborted) onDone();
    }
    run().catch((error) =>
      show({ step: 'ended', reason: error instanceof AuthError ? error.code : 'network' }),
    );
    return () => {
      controller.abort();
      dropPendingLogin();
    };
  }, [attempt]);

  const beginAnew = () => setAttempt((count) => count + 1);
  // What shows stays until there is an answer: nobody has asked for this try.
  useRepeat(login.step === 'ended' && login.reason === 'network', beginAnew);
  function retry(): void {
    setLogin({ step: 'starting' });
    beginAnew();
  }
  return { login, retry };
}

function Code({ grant }: { grant: DeviceAuthorization }) {
  const { formatMessage } = useIntl();
  const { user_code, verification_uri, verification_uri_complete = verification_uri } = grant;
  return (
    <>
      <CoreText textAlign="center">
        {formatMessage(messages.instruction, { address: verification_uri.replace(/^https?:\/\//i, '') })}
      </CoreText>
      <CoreText type="heading" bold tabularNums textAlign="center" testID="login-code">
        {user_code}
      </CoreText>
      {isWebUrl(verification_uri_complete) && (
        <Button onPress={() => void links().openURL(verification_uri_complete)}>
          {formatMessage(messages.open)}
        </Button>
      )}
      <CoreText type="caption" color="alt-2" textAlign="center">
        {formatMessage(messages.waiting)}
      </CoreText>
    </>
  );
}

export function LoginScreen() {
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  const navigation = useAppNavigation();
  function leave(): void {
    // Names this screen's stack, so that no other screen goes in its place: one may have opened above the login, and a late
    // phone delivers two taps at once.
    const action = navigation.canGoBack() ? StackActions.pop() : StackActions.replace('DiscoveryFeed');
    navigation.dispatch({ ...action, target: navigation.getState().key });
  }
  const { login, retry } = useDeviceLogin(leave);
  // Who logs in to chat or to follow wants to do that first.
  useEffect(() => noteArrival, []);

  return (
    <SafeAreaView style={[styles.fill, { backgroundColor: colors.backgroundBody }]}>
      <ScrollView contentContainerStyle={styles.content}>
        <Layout padding="s0300" gap="s0200" alignItems="center" maxWidth={400}>
          <CoreText type="title" bold accessibilityRole="header" textAlign="center">
            {formatMessage(messages.title)}
          </CoreText>
          {login.step === 'starting' && <LoadingSpinner size="large" />}
          {login.step === 'waiting' && <Code grant={login.grant} />}
          {login.step === 'ended' && (
            <>
              <CoreText textAlign="center">
                {formatMessage(login.reason === 'expired' ? messages.expired : messages.failed)}
              </CoreText>
              {login.reason === 'network' && (
                <CoreText color="alt-2" textAlign="center">
                  {formatMessage(loadFailureMessages.hint)}
                </CoreText>
              )}
              <Button onPress={retry}>{formatMessage(messages.retry)}</Button>
            </>
          )}
          <Button variant="text" onPress={leave}>
            {formatMessage(messages.cancel)}
          </Button>
        </Layout>
      </ScrollView>
      <ModalSnackbarHost />
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
});
