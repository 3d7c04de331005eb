import { clsx } from 'clsx';
import { formatMessage } from '#web/platform';
import styles from './signup.module.css';

const OWNER = { _: 'PasswordStrength' };

const MIN_LENGTH = 8;
const CHARACTER_CLASSES = [/\p{Ll}/u, /\p{Lu}/u, /\d/, /[^\p{L}\d]/u];

export const validatePassword = ({ length }: string): string | undefined =>
  length < MIN_LENGTH
    ? formatMessage('Passwords must be at least {count} characters.', { count: MIN_LENGTH }, OWNER)
    : undefined;

/** Rates a password roughly, by the number of different characters and of their kinds. */
function ratePassword(password: string) {
  if (password.length < MIN_LENGTH) return { state: 'invalid', label: formatMessage('Too short', OWNER) };
  const score = new Set(password).size + 2 * CHARACTER_CLASSES.filter((kind) => kind.test(password)).length;
  if (score >= 17) return { state: 'strong', label: formatMessage('Strong', OWNER) };
  if (score >= 12) return { state: 'fair', label: formatMessage('Fair', OWNER) };
  return { state: 'weak', label: formatMessage('Weak', OWNER) };
}

export function PasswordStrength({ password }: { password: string }) {
  const rating = password ? ratePassword(password) : undefined;
  return <span className={clsx(styles.strength, rating && styles[rating.state])}>{rating?.label}</span>;
}
