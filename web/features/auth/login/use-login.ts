import { useRef, useState } from 'react';
import { OTP_LENGTH } from '#app/portal/phone/model';
import { formatMessage, pageSession, portalsNamespace } from '#web/platform';
import {
  type AuthScreenProps,
  AuthTarget,
  getUnexpectedErrorMessage,
  getUnknownUsernameMessage,
  requestGrant,
  type SocialAuthStatus,
  trackAuthClick,
  useAuthContext,
  useAuthScreen,
} from '../core';

const OWNER = { _: 'AuthFormLoginError' };

export interface LoginProps extends AuthScreenProps {
  next?: string;
  /** Asks only for the password. The login comes from the app, or else from the identity cookie. */
  passwordVerification: boolean;
  requiresOTPChallenge: boolean;
  socialAuthStatus?: SocialAuthStatus;
}

type Fields = Record<'login' | 'password' | 'code', string>;

function describeRefusal(error: string): Partial<Fields> | undefined {
  switch (error) {
    case 'unknown_user':
      return { login: getUnknownUsernameMessage() };
    case 'invalid_grant':
      return { password: formatMessage('That password is not correct.', OWNER) };
    case 'invalid_otp':
      return { code: formatMessage('That code is not correct.', OWNER) };
  }
}

/** What is missing for the request, as the fields' errors. Undefined if nothing is. */
function describeGaps({ login, password, code }: Fields, needs: { login: boolean; code: boolean }) {
  const gaps: Partial<Fields> = {};
  if (needs.login && !login.trim()) gaps.login = formatMessage('Please enter your username.', OWNER);
  if (!password) gaps.password = formatMessage('Please enter your password.', OWNER);
  if (needs.code && code.length < OTP_LENGTH) {
    gaps.code = formatMessage('The code has {count} digits.', { count: OTP_LENGTH }, OWNER);
  }
  return Object.keys(gaps).length > 0 ? gaps : undefined;
}

export type LoginForm = ReturnType<typeof useLogin>;

/** The login's fields and its request. The one-time code is a second step, shown when the service asks for it. */
export function useLogin(props: LoginProps) {
  const { passwordVerification, oAuthClientID, requiresOTPChallenge } = props;
  // The name is the one that the viewer may have typed in the sign-up.
  const { typed, setTyped } = useAuthContext();
  const [secrets, setSecrets] = useState({ password: '', code: '' });
  const fields: Fields = { ...secrets, login: typed.username ?? '' };
  const [errors, setErrors] = useState<Partial<Fields>>({});
  const [sentCodes, setSentCodes] = useState(0);
  const needsCode = sentCodes > 0;
  /** The code of a request that had no response. If it was right, the service refuses it from now on. */
  const unansweredCode = useRef('');
  const firstScreen = passwordVerification ? 'password_verification' : 'login';
  const submission = useAuthScreen(needsCode ? 'login_code' : firstScreen, props);

  function identifyViewer() {
    if (!passwordVerification)
      return { login: fields.login.trim(), challenge: requiresOTPChallenge ? 'otp' : null };
    const host = portalsNamespace().login;
    return { user_id: host?.userId ?? pageSession().user?.id, trusted_session: host?.hostToken };
  }

  /** Without a code, the service sends one if it wants one. */
  async function logIn(code = ''): Promise<void> {
    const isRepeated = code !== '' && code === unansweredCode.current;
    unansweredCode.current = code;
    const credentials = { ...identifyViewer(), password: fields.password, otp: code };
    const result = await requestGrant('password', oAuthClientID, credentials);
    unansweredCode.current = '';
    if (!('error' in result)) return submission.complete(result, 'login');
    if (result.error === 'invalid_otp' && isRepeated) return logIn();
    if (result.error === 'otp_required') {
      setField('code', '');
      return setSentCodes((count) => count + 1);
    }
    const refusal = describeRefusal(result.error);
    // The password step has no username field to show that refusal under.
    if (!refusal || (passwordVerification && refusal.login)) {
      return submission.setFailure(getUnexpectedErrorMessage());
    }
    // The code step has no field for a password that is no longer correct.
    if (!refusal.code) leaveCodeStep();
    setErrors(refusal);
  }

  async function submit(): Promise<void> {
    trackAuthClick(AuthTarget.Submit, submission.screen);
    const gaps = describeGaps(fields, { login: !passwordVerification, code: needsCode });
    setErrors(gaps ?? {});
    if (!gaps) await logIn(fields.code);
  }

  function setField(name: keyof Fields, value: string): void {
    if (name === 'login') setTyped('username', value);
    else setSecrets((current) => ({ ...current, [name]: value }));
    setErrors({});
  }

  function leaveCodeStep(): void {
    setField('code', '');
    setSentCodes(0);
  }

  return {
    submission,
    fields,
    errors,
    needsCode,
    wasCodeSentAgain: sentCodes > 1,
    setField,
    submit: () => submission.submit(submit),
    sendNewCode: () => submission.submit(logIn),
    leaveCodeStep,
  };
}
