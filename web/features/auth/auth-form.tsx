/*
 * Shows the login, password-confirmation or sign-up screen, whichever the auth context's `flow`
 * names. The exported wrapper seeds the context from the caller's `flow`; after that the body
 * reads the flow from the context, so a screen can switch to the other one by updating it there.
 * Both screens load on demand and get the same callbacks, through which the form learns which
 * screen is up and when it has mounted.
 */
import { useEffect, useRef } from 'react';
import { LayoutBox } from '#web/core-ui/layout';
import { LoadingSpinner } from '#web/core-ui/motion';
import { loadOnDemand } from '#web/core-ui/on-demand';
import {
  type CustomLatencyEvent,
  pageExperiments,
  portalsNoopExport,
  useComponentLatency,
  useCountryCodeFromIP,
} from '#web/platform';
import {
  AuthFlow,
  type AuthScreen,
  type AuthScreenProps,
  AuthTarget,
  getLoginAuthProviders,
  getSignupAuthProviders,
  requiresOTPChallenge,
  type SocialAuthStatus,
  trackAuthClick,
  useAuthContext,
  withAuthContextProvider,
} from './core';

const RESPONSIVE_UI_FLAG = 'responsive_auth_ui';

function ScreenPlaceholder({ height }: { height: string }) {
  return (
    <LayoutBox
      display="flex"
      alignItems="center"
      justifyContent="center"
      background="base"
      borderRadius="large"
      style={{ height }}
    >
      <LoadingSpinner size={32} />
    </LayoutBox>
  );
}

const Login = loadOnDemand(() => import('./login/password-screen'), 'Login', {
  placeholder: <ScreenPlaceholder height="447px" />,
});
const SignupRoot = loadOnDemand(() => import('./signup/signup-screen'), 'SignupRoot', {
  placeholder: <ScreenPlaceholder height="629px" />,
});

export interface AuthFormProps
  extends Omit<AuthScreenProps, 'enabledAuthProviders' | 'componentDidMount' | 'onScreenChange'> {
  /** The flow to start with. The viewer can switch between logging in and signing up. */
  flow: AuthFlow;
  socialAuthStatus?: SocialAuthStatus;
  /** Reported when the first screen has loaded. */
  loadedLatencyEvent?: CustomLatencyEvent;
  onScreenChange?(screen: AuthScreen): void;
}

/**
 * `flow` is pulled out to keep it from `props`, which are spread into the screens. A later change
 * of that prop has no effect here, as the provider reads it on its first render only.
 */
function AuthFormBody({
  flow: _initialFlow,
  socialAuthStatus,
  loadedLatencyEvent,
  onScreenChange,
  ...props
}: AuthFormProps) {
  const { flow } = useAuthContext();
  const latency = useComponentLatency('AuthForm', { autoReportInteractive: true });
  // With no known country the empty code still matches a setting that lists `ROW`, so providers
  // open to every country are offered.
  const country = useCountryCodeFromIP().countryCodeFromIP ?? '';
  const lastScreen = useRef<AuthScreen>(undefined);
  useEffect(
    () => () => {
      // Runs on unmount. The ref gives it the latest screen despite the empty dependency list,
      // where a state value would stay at its first one. If no screen has reported yet, nothing is
      // tracked.
      if (lastScreen.current) trackAuthClick(AuthTarget.Close, lastScreen.current);
    },
    [],
  );

  const shared = {
    ...props,
    onScreenChange(screen: AuthScreen) {
      lastScreen.current = screen;
      onScreenChange?.(screen);
    },
    // Left to the screen to call, since the form itself can mount while a placeholder is still
    // showing.
    componentDidMount() {
      if (loadedLatencyEvent) latency.reportCustomEvent(loadedLatencyEvent);
    },
  };

  function renderScreen() {
    switch (flow) {
      case AuthFlow.Login:
      case AuthFlow.PasswordVerification:
        return (
          <>
            <Login
              {...shared}
              next={typeof props.next === 'string' ? props.next : undefined}
              passwordVerification={flow === AuthFlow.PasswordVerification}
              socialAuthStatus={socialAuthStatus}
              enabledAuthProviders={getLoginAuthProviders(country)}
              requiresOTPChallenge={requiresOTPChallenge(country)}
            />
            <SignupRoot.Preload />
          </>
        );
      case AuthFlow.Signup:
        return (
          <>
            <SignupRoot {...shared} enabledAuthProviders={getSignupAuthProviders(country)} />
            <Login.Preload />
          </>
        );
      // Every `AuthFlow` value has a case above, so `flow` is narrowed to `never` here.
      default:
        portalsNoopExport(flow);
        return null;
    }
  }
  return (
    <LayoutBox display="flex" flexDirection="column" flexGrow={1} background="base">
      {renderScreen()}
    </LayoutBox>
  );
}

/** Logs a viewer in, signs a new account up, or has a signed-in viewer confirm the password. */
export const AuthForm = withAuthContextProvider<AuthFormProps>(({ flow }) => ({
  flow,
  useResponsiveUI:
    (flow === AuthFlow.Login || flow === AuthFlow.Signup) &&
    pageExperiments.getBoolean(RESPONSIVE_UI_FLAG, false),
}))(AuthFormBody);
