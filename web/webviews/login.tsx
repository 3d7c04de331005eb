import { useEffect, useState } from 'react';
import { SourceIconNotificationSuccess } from '#web/core-ui/icons';
import { type Grant, PasswordForm } from '#web/features/auth';
import { PageColumn, PageLoading, PageMessage } from '#web/features/page-parts';
import {
  formatMessage,
  isInNativeApp,
  type PageProps,
  PortalBridgePlugin,
  pageTracking,
  saveSignedInUser,
  withPageTracking,
} from '#web/platform';

function tellApp(eventName: string, data?: object): void {
  pageTracking.flush();
  PortalBridgePlugin.dispatchEvent({ eventName, data });
}

const readFragment = (hash: string, key: string) => new URLSearchParams(hash.slice(1)).get(key);

/** In the app, the password step, which hands its token to the app. In a browser, the sign-in before another page. */
function LoginPage({ location }: PageProps) {
  const [isGranted, setIsGranted] = useState(false);
  const isInApp = isInNativeApp();
  const asked = readFragment(location.hash, 'next');
  // Only a portal page: a link must not be able to send a viewer elsewhere after the sign-in.
  const next = asked?.startsWith('/wv/') ? asked : null;

  useEffect(() => tellApp('login-portal-ready'), []);

  function onGranted({ access_token, user }: Grant) {
    setIsGranted(true);
    if (isInApp) return tellApp('login-success', { accessToken: access_token });
    saveSignedInUser({ ...user, authToken: access_token });
    if (next) window.location.replace(next);
  }

  function renderStep() {
    if (!isGranted) {
      return (
        <PasswordForm
          onGranted={onGranted}
          onCancel={isInApp ? () => tellApp('close-login-portal') : undefined}
        />
      );
    }
    if (isInApp || next) return <PageLoading />;
    const title = formatMessage("You're logged in", { _: 'LoginPage' });
    return <PageMessage icon={SourceIconNotificationSuccess} title={title} />;
  }
  return <PageColumn>{renderStep()}</PageColumn>;
}

export default withPageTracking('LoginPage', {
  location: 'login',
  autoReportInteractive: true,
  pageviewProperties: ({ location }) => ({ login_origin: readFragment(location.hash, 'origin') }),
})(LoginPage);
