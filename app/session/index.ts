export { buildAuthHandoffUrl } from './auth-handoff';
export {
  type AuthContextValue,
  AuthProvider,
  useAuth,
  useAuthOptional,
} from './auth-provider';
export { AuthSession, type SessionPersistence, type TokenResponse } from './auth-session';
export { CLIENT_APP } from './client-app';
export {
  AuthError,
  type AuthErrorCode,
  DEFAULT_SCOPES,
  type DeviceAuthorization,
  type FetchForm,
  pollToken,
  requestDeviceCode,
} from './device-login';
export {
  __resetExternalCheckoutReturn,
  armExternalCheckoutReturn,
  disarmExternalCheckoutReturn,
} from './external-checkout';
export {
  dropPendingLogin,
  hydrateDeviceId,
  hydrateTokenFromKeychain,
  keepPendingLogin,
  keychainPersistence,
  persistDeviceId,
  readPendingLogin,
} from './key-store-entries';
export { type LoginMessage, parseLoginMessage } from './login-message';
export { onLoginPrompt, useOpenLogin } from './open-login';
