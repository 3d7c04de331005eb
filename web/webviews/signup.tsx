import { AuthFlow, AuthPage, authPageviewProperties } from '#web/features/auth';
import { withPageTracking } from '#web/platform';

function SignupPage() {
  return <AuthPage flow={AuthFlow.Signup} />;
}

export default withPageTracking('SignupPage', {
  location: 'signup',
  autoReportInteractive: true,
  pageviewProperties: authPageviewProperties,
})(SignupPage);
