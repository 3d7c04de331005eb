/*
 * Checks the form of an email address with a single anchored pattern, and words the message for a
 * bad one.
 */
import { formatMessage } from '#web/platform';

const ATOM = String.raw`[^<>()[\]\\.,;:\s@"]+`;
/**
 * An atom can't be empty, so "a..b" fails, while quotes allow a space, as in "a b".
 */
const LOCAL_PART = String.raw`${ATOM}(\.${ATOM})*|".+"`;
const DOMAIN = String.raw`\[\d{1,3}(\.\d{1,3}){3}\]|([a-zA-Z0-9-]+\.)+[a-zA-Z]{2,}`;
const EMAIL = new RegExp(`^(${LOCAL_PART})@(${DOMAIN})$`);

export const isValidEmail = (text: string): boolean => EMAIL.test(text);

/** The message for an invalid address, else undefined. */
export const validateEmail = (text: string): string | undefined =>
  isValidEmail(text) ? undefined : formatMessage('Please enter a valid email.', { _: 'EmailValidator' });
