/*
 * Puts the auth form on a page of its own and swaps it for a loading view or a welcome message
 * once the viewer is signed in. The address's fragment supplies the origin, `next` and, after a
 * visit to a provider, the sign-in result, which goes to the form as a prop. The form hands back
 * the user and `isLeaving`, and that flag picks between the two closing views. In the native app a
 * Cancel button asks the app to close the page.
 */
import { useEffect, useState } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { endpoints } from '#app/platform';
import { Button } from '#web/core-ui/buttons';
import { SourceIconNotificationSuccess } from '#web/core-ui/icons';
import { PortalPageFrame } from '#web/core-ui/layout';
import { formatMessage, isInNativeApp, type PageProps, portalsNamespace } from '#web/platform';
import { PageLoading, PageMessage } from '../page-parts';
import { AuthForm } from './auth-form';
import styles from './auth-page.module.css';
import { type AuthFlow, type AuthScreen, readSocialAuthStatus, tellApp } from './core';

const OWNER = { _: 'AuthPage' };

const LOADED_EVENT = { key: 'auth-form-loaded', group: 'Auth', label: 'Loaded', benchmark: 1000 };

/**
 * `URLSearchParams` strips a leading "?" but not "#", which would end up in the first name.
 * "#origin=menu&next=/wv/a" gives `origin` "menu" and `next` "/wv/a"; an empty hash gives no
 * entries.
 */
const fragmentOf = (hash: string) => new URLSearchParams(hash.slice(1));

export const authPageviewProperties = ({ location }: PageProps) => ({
  login_origin: fragmentOf(location.hash).get('origin'),
});

/** The result of a social sign-in that the page was opened with. Its code is then removed from the history. */
function useSocialAuthStatus() {
  const { hash, search } = useLocation();
  const navigate = useNavigate();
  // Read once and kept in state: after the effect below has cleared the hash, a second read would
  // find nothing.
  const [status] = useState(() => readSocialAuthStatus(fragmentOf(hash)));
  useEffect(() => {
    // Keeps the query, and the check of `hash` stops a second navigation when the effect reruns
    // with it empty. A fragment without `state` gives no status, so a plain `origin` and `next`
    // stay in the address.
    if (status && hash) void navigate({ search, hash: '' }, { replace: true });
  }, [status, hash, search, navigate]);
  return status;
}

/** `AuthForm` as a whole page. The address's fragment may name `origin` and `next`. */
export function AuthPage({ flow }: { flow: AuthFlow }) {
  // Parsed on each render, so both names are gone once a social result has been cleared; `next`
  // then comes from the status.
  const fragment = fragmentOf(useLocation().hash);
  const socialAuthStatus = useSocialAuthStatus();
  const [result, setResult] = useState<{ user: { displayName: string }; isLeaving: boolean }>();
  // Undefined until a screen reports itself, so Cancel is already there while the form loads.
  const [screen, setScreen] = useState<AuthScreen>();
  useEffect(() => tellApp('login-portal-ready'), []);

  function renderStep() {
    if (result?.isLeaving) return <PageLoading />;
    if (result) {
      const text = formatMessage('Welcome, {name}.', { name: result.user.displayName }, OWNER);
      return (
        <PageMessage
          icon={SourceIconNotificationSuccess}
          title={formatMessage("You're logged in", OWNER)}
          text={text}
        >
          {/* A page that the viewer was sent from names itself as `next`. */}
          <Button size="large" linkTo={endpoints().site}>
            {formatMessage('Continue to Vexora', OWNER)}
          </Button>
        </PageMessage>
      );
    }
    return (
      <>
        <AuthForm
          flow={flow}
          oAuthClientID={portalsNamespace().login?.clientId}
          action={fragment.get('origin') ?? undefined}
          next={socialAuthStatus?.next ?? fragment.get('next')}
          socialAuthStatus={socialAuthStatus}
          loadedLatencyEvent={LOADED_EVENT}
          onAuthenticated={setResult}
          onScreenChange={setScreen}
        />
        {/* The age step has a close button of its own. */}
        {isInNativeApp() && screen !== 'signup_age' && (
          <div className={styles.cancel}>
            <Button variant="text" size="large" fullWidth onClick={() => tellApp('close-login-portal')}>
              {formatMessage('Cancel', OWNER)}
            </Button>
          </div>
        )}
      </>
    );
  }
  return (
    <PortalPageFrame as="main" background="body" display="flex" flexDirection="column" padding={0}>
      <div className={styles.panel}>{renderStep()}</div>
    </PortalPageFrame>
  );
}
