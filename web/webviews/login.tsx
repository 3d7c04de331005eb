import { AuthFlow, AuthPage, authPageviewProperties } from '#web/features/auth';
import { portalsNamespace, withPageTracking } from '#web/platform';

/** The password step when the app names a viewer, and the sign-in otherwise. */
function LoginPage() {
  return (
    <AuthPage flow={portalsNamespace().login?.userId ? AuthFlow.PasswordVerification : AuthFlow.Login} />
  );
}

export default withPageTracking('LoginPage', {
  location: 'login',
  autoReportInteractive: true,
  pageviewProperties: authPageviewProperties,
})(LoginPage);
