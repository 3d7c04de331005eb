export { AuthHeading, AuthLayout } from './auth-layout';
export {
  AuthContext,
  AuthContextProvider,
  AuthFlow,
  AuthTab,
  type TypedFields,
  useAuthContext,
  withAuthContext,
  withAuthContextProvider,
} from './context';
export { PasswordField, SubmitButton, SubmitFailure, SwitchFlowButton } from './controls';
export { isValidEmail, validateEmail } from './email';
export { requestGrant } from './identity';
export { getLoginAuthProviders, getSignupAuthProviders, requiresOTPChallenge } from './providers';
export { type AuthScreenProps, getUnexpectedErrorMessage, tellApp, useAuthScreen } from './screen';
export { readSocialAuthStatus, type SocialAuthStatus } from './social-redirect';
export { SocialSignIn } from './social-sign-in';
export { type AuthScreen, AuthTarget, trackAuthClick } from './tracking';
export {
  getUnknownUsernameMessage,
  getUsernameError,
  isUsernameUnavailable,
  isValidUsername,
} from './username';
