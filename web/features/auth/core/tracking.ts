import { pageTracking } from '#web/platform';

export type AuthScreen = 'login' | 'login_code' | 'password_verification' | 'signup' | 'signup_age';

export const AuthTarget = {
  Close: 'close',
  Submit: 'submit',
  SwitchFlow: 'switch_flow',
  Provider: 'provider',
} as const;

export const AuthAction = { Click: 'click' } as const;

export function trackAuthClick(
  target: (typeof AuthTarget)[keyof typeof AuthTarget],
  screen: AuthScreen,
): void {
  pageTracking.track('auth_interaction', { target, action: AuthAction.Click, screen });
}
