import { useCallback, useEffect, useState } from 'react';
import { formatMessage } from '#web/platform';
import {
  type AuthScreenProps,
  AuthTarget,
  getUnexpectedErrorMessage,
  getUsernameError,
  isUsernameUnavailable,
  isValidUsername,
  requestGrant,
  type TypedFields,
  trackAuthClick,
  useAuthContext,
  useAuthScreen,
  validateEmail,
} from '../core';
import { validatePassword } from './password-strength';

const AVAILABILITY_DELAY_MS = 300;

type Field = keyof TypedFields;

/** Asks the service about a name once the typing pauses, and remembers the names that are taken. */
function useTakenNames(username: string) {
  const [taken, setTaken] = useState<readonly string[]>([]);
  const markTaken = useCallback((name: string) => setTaken((names) => [...names, name]), []);
  useEffect(() => {
    if (!isValidUsername(username)) return;
    const timer = setTimeout(async () => {
      if (await isUsernameUnavailable(username)) markTaken(username);
    }, AVAILABILITY_DELAY_MS);
    return () => clearTimeout(timer);
  }, [username, markTaken]);
  return { taken, markTaken };
}

/** The sign-up's fields and its two steps: the form, then the age check, which creates the account. */
export function useSignup(props: AuthScreenProps) {
  const { socialAuth, typed, setTyped, unansweredName, updateContext } = useAuthContext();
  const [visited, setVisited] = useState<readonly Field[]>([]);
  const [isAgeStep, setIsAgeStep] = useState(false);
  const submission = useAuthScreen(isAgeStep ? 'signup_age' : 'signup', props);
  const { password = '', email = socialAuth.email ?? '' } = typed;
  // Keyboards add a space to a word that they propose.
  const username = (typed.username ?? '').trim();
  const { taken, markTaken } = useTakenNames(username);
  // A sign-up without a response may have taken the name for the viewer.
  const isTaken = taken.includes(username) && username !== unansweredName;
  const needsPassword = !socialAuth.signupTicket;

  const errors = {
    username: getUsernameError(username, isTaken),
    password: needsPassword ? validatePassword(password) : undefined,
    email: validateEmail(email.trim()),
  };

  async function checkForm(): Promise<void> {
    trackAuthClick(AuthTarget.Submit, 'signup');
    setVisited(['username', 'password', 'email']);
    if (Object.values(errors).some(Boolean)) return;
    if (username !== unansweredName && (await isUsernameUnavailable(username))) markTaken(username);
    else setIsAgeStep(true);
  }

  async function createAccount(birthday: string): Promise<void> {
    // The form shows the progress, and any refusal beside the fields.
    setIsAgeStep(false);
    const proof = needsPassword ? { password } : { signup_ticket: socialAuth.signupTicket };
    const fields = { login: username, email: email.trim(), birthday, ...proof };
    const isRepeated = username === unansweredName;
    updateContext({ unansweredName: username });
    const result = await requestGrant('signup', props.oAuthClientID, fields);
    if (!('error' in result)) return submission.complete(result, 'signup');
    const isTakenName = result.error === 'login_taken';
    // The account that the earlier try has created has this password. Without an earlier try it is somebody else's account,
    // where a login must not be tried.
    if (isTakenName && isRepeated && needsPassword) {
      const own = await requestGrant('password', props.oAuthClientID, { login: username, password });
      if (!('error' in own)) return submission.complete(own, 'signup');
    }
    updateContext({ unansweredName: undefined });
    // Without a password, signing in with the provider again leads to the account of the earlier try.
    if (isTakenName && (needsPassword || !isRepeated)) return markTaken(username);
    if (!isTakenName && result.error !== 'invalid_ticket')
      return submission.setFailure(getUnexpectedErrorMessage());
    updateContext({ socialAuth: { email: socialAuth.email } });
    submission.setFailure(
      formatMessage('That sign-in has expired. Start it again, or choose a password.', { _: 'SignupRoot' }),
    );
  }

  return {
    submission,
    fields: { username: typed.username ?? '', password, email },
    needsPassword,
    isAgeStep,
    /** A field's message. A rule's message waits until the viewer has left the field; a taken name shows at once. */
    errorOf: (field: Field) =>
      visited.includes(field) || (field === 'username' && isTaken) ? errors[field] : undefined,
    setField: setTyped,
    leaveField(field: Field) {
      // An empty field isn't wrong yet.
      if (typed[field]) setVisited((current) => [...current, field]);
    },
    submit: () => submission.submit(checkForm),
    leaveAgeStep: () => setIsAgeStep(false),
    onAgeVerified: (birthday: string) => submission.submit(() => createAccount(birthday)),
  };
}
