/*
 * Keeps a password prompt's typed values and its error text in React state, and turns a submit
 * into one token request. The returned `submit` runs through `usePendingAction`, which also
 * supplies `isPending`. A grant goes to the caller's `onGranted`, while a refusal or a thrown
 * error ends as a message in `error`.
 */
import { useState } from 'react';
import { formatMessage, pageLogger, portalsNamespace, usePendingAction } from '#web/platform';
import { type Grant, requestToken } from './request-token';

const OWNER = { _: 'PasswordForm' };

/** Checks a password: that of the viewer whom the app names, or else of the login that is typed. */
export function usePasswordLogin(onGranted: (grant: Grant) => void) {
  const host = portalsNamespace().login;
  const [login, setLogin] = useState('');
  const [password, setPassword] = useState('');
  const [error, setError] = useState<string>();
  const [run, isPending] = usePendingAction();
  // Decides both what `canSubmit` demands and which refusal text appears, so that the text doesn't
  // mention a username nobody typed.
  const needsLogin = !host?.userId;
  const canSubmit = password !== '' && (!needsLogin || login.trim() !== '');

  async function submit(): Promise<void> {
    setError(undefined);
    try {
      // `host` is spread first, so the typed values win over fields of the same name. An undefined
      // `host` adds nothing.
      const grant = await requestToken({ ...host, login, password });
      if (grant) onGranted(grant);
      else if (needsLogin) setError(formatMessage('That username or password is not correct.', OWNER));
      else setError(formatMessage('That password is not correct.', OWNER));
    } catch (thrown) {
      pageLogger.errorAndReport(thrown, 'Failed to check a password');
      setError(formatMessage('Something went wrong. Please try again.', OWNER));
    }
  }

  return {
    needsLogin,
    login,
    setLogin,
    password,
    setPassword,
    error,
    canSubmit,
    isPending,
    submit: () => run(submit),
  };
}
