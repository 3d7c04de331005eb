import { useEffect, useEffectEvent } from 'react';
import { Button } from '#web/core-ui/buttons';
import {
  formatMessage,
  isInNativeApp,
  PortalBridgePlugin,
  pageTracking,
  type SocialAuthSuccess,
  useSocialAuthListeners,
} from '#web/platform';
import styles from './auth.module.css';
import { AuthFlow, AuthTab, useAuthContext } from './context';
import { requestGrant } from './identity';
import type { AuthProvider } from './providers';
import type { AuthScreenProps, AuthSubmission } from './screen';
import { leaveForProvider, type SocialAuthStatus } from './social-redirect';
import { AuthTarget, trackAuthClick } from './tracking';

const OWNER = { _: 'SocialSignIn' };

/** The results already used. A code is good for one exchange, but the screen mounts again when the viewer returns. */
const handledStatuses = new WeakSet<SocialAuthStatus>();

interface SocialSignInProps extends Pick<AuthScreenProps, 'oAuthClientID' | 'next' | 'enabledAuthProviders'> {
  submission: AuthSubmission;
  socialAuthStatus?: SocialAuthStatus;
}

/** The providers' buttons, and what follows their result: a sign-in, or the sign-up of a newcomer. */
export function SocialSignIn({
  submission,
  socialAuthStatus,
  oAuthClientID,
  next,
  enabledAuthProviders,
}: SocialSignInProps) {
  const { isSubmitInTransit, updateContext } = useAuthContext();

  function start(authProvider: AuthProvider): void {
    trackAuthClick(AuthTarget.Provider, submission.screen);
    if (isInNativeApp())
      PortalBridgePlugin.dispatchEvent({ eventName: 'social-auth-start', data: { authProvider } });
    else leaveForProvider(authProvider, next);
  }

  function fail(authProvider: string | undefined, errorCode: number | string): void {
    pageTracking.track('auth_social_error', { auth_provider: authProvider, error_code: errorCode });
    submission.setFailure(formatMessage("That sign-in didn't finish. Please try again.", OWNER));
  }

  const exchange = ({ authProvider, code, idToken }: SocialAuthSuccess) =>
    submission.submit(async () => {
      if (!code && !idToken) return fail(authProvider, 'no_code');
      const result = await requestGrant('social', oAuthClientID, {
        provider: authProvider,
        code,
        id_token: idToken,
      });
      if (!('error' in result)) return submission.complete(result, 'login');
      if (!result.signup_ticket) return fail(authProvider, result.error);
      const socialAuth = { signupTicket: result.signup_ticket, email: result.email };
      updateContext({ flow: AuthFlow.Signup, tab: AuthTab.Signup, socialAuth });
    });

  useSocialAuthListeners({
    onSuccess: exchange,
    onError: ({ authProvider, errorCode }) => fail(authProvider, errorCode),
  });

  const onReturn = useEffectEvent(exchange);
  useEffect(() => {
    if (!socialAuthStatus || handledStatuses.has(socialAuthStatus)) return;
    handledStatuses.add(socialAuthStatus);
    void onReturn(socialAuthStatus);
  }, [socialAuthStatus]);

  if (enabledAuthProviders.length === 0) return null;
  return (
    <>
      <div className={styles.divider}>{formatMessage('or', OWNER)}</div>
      {enabledAuthProviders.map((provider) => (
        <Button
          key={provider}
          variant="secondary"
          size="large"
          fullWidth
          disabled={isSubmitInTransit}
          onClick={() => start(provider)}
        >
          {formatMessage('Continue with {provider}', { provider }, OWNER)}
        </Button>
      ))}
    </>
  );
}
