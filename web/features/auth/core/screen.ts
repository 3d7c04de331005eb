import { useEffect, useEffectEvent, useState } from 'react';
import { noop } from '#app/platform';
import {
  formatMessage,
  isInNativeApp,
  PortalBridgePlugin,
  pageLogger,
  pageTracking,
  saveSignedInUser,
  usePendingAction,
} from '#web/platform';
import { useAuthContext } from './context';
import type { Grant } from './identity';
import { ownSiteUrl } from './own-site';
import type { AuthProvider } from './providers';
import type { AuthScreen } from './tracking';

/** What the login and the sign-up screen both take. */
export interface AuthScreenProps {
  oAuthClientID?: string;
  /** What the viewer was about to do, for analytics. */
  action?: string;
  /** Where to go after the sign-in. Anything but a path of this site is ignored. */
  next?: unknown;
  disableRedirect?: boolean;
  enabledAuthProviders: readonly AuthProvider[];
  /** Called after the sign-in. `isLeaving`: the app is about to close the page, or the browser to load `next`. */
  onAuthenticated?(result: { user: Grant['user']; isLeaving: boolean }): void;
  onScreenChange(screen: AuthScreen): void;
  componentDidMount(): void;
  /** Called with whether a modal around the form must stay open, as during a request. */
  setDisableModalCloser?(isDisabled: boolean): void;
  /** Called with the function that a modal around the form must call when the viewer closes it. */
  setModalCloseHandler?(handler: () => void): void;
}

/** Sends an event after which the app may close the page. */
export function tellApp(eventName: string, data?: object): void {
  pageTracking.flush();
  PortalBridgePlugin.dispatchEvent({ eventName, data });
}

export const getUnexpectedErrorMessage = (): string =>
  formatMessage('Something went wrong. Please try again.', { _: 'AuthForm' });

/** Keeps the form and a modal around it informed of the screen that is shown. */
function useReportScreen(screen: AuthScreen, props: AuthScreenProps): void {
  const { isSubmitInTransit, trackAuthClose } = useAuthContext();
  const {
    onScreenChange,
    componentDidMount,
    setDisableModalCloser = noop,
    setModalCloseHandler = noop,
  } = props;
  const reportScreen = useEffectEvent(onScreenChange);
  const reportMount = useEffectEvent(componentDidMount);
  const disableCloser = useEffectEvent(setDisableModalCloser);
  const setCloseHandler = useEffectEvent(setModalCloseHandler);
  // The age step brings a close button of its own.
  const isCloserDisabled = isSubmitInTransit || screen === 'signup_age';

  useEffect(() => void reportMount(), []);
  useEffect(() => void reportScreen(screen), [screen]);
  useEffect(() => void disableCloser(isCloserDisabled), [isCloserDisabled]);
  useEffect(() => void setCloseHandler(trackAuthClose), [trackAuthClose]);
}

export type AuthSubmission = ReturnType<typeof useAuthScreen>;

/** Tracks an auth screen, runs its requests one at a time, holds their failure, and completes the sign-in. */
export function useAuthScreen(screen: AuthScreen, props: AuthScreenProps) {
  const { updateContext } = useAuthContext();
  const [failure, setFailure] = useState<string>();
  const [run] = usePendingAction();
  useReportScreen(screen, props);

  const submit = (request: () => Promise<void>) =>
    run(async () => {
      setFailure(undefined);
      updateContext({ isSubmitInTransit: true });
      try {
        await request();
      } catch (error) {
        pageLogger.errorAndReport(error, 'Failed to sign in', { screen });
        setFailure(getUnexpectedErrorMessage());
      } finally {
        updateContext({ isSubmitInTransit: false });
      }
    });

  function complete({ access_token: token, user }: Grant, kind: 'login' | 'signup'): void {
    pageTracking.track('auth_success', { kind, screen, action: props.action });
    if (isInNativeApp()) {
      tellApp(`${kind}-success`, kind === 'login' ? { accessToken: token } : { token });
      props.onAuthenticated?.({ user, isLeaving: true });
      return;
    }
    saveSignedInUser({ ...user, authToken: token });
    const destination = props.disableRedirect ? undefined : ownSiteUrl(props.next);
    props.onAuthenticated?.({ user, isLeaving: destination !== undefined });
    if (destination) location.replace(destination);
  }

  return { screen, failure, setFailure, submit, complete };
}
