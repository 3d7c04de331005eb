/*
 * Checks a sign-up form, creates the account and answers with a token, so the newcomer is logged
 * in at once. A form brings a password or a ticket from the social sign-in. All checks come before
 * the first change to the world, so a refused form leaves its ticket usable for another try.
 */
import { randomUUID } from 'node:crypto';
import { readForm, sendJson } from '../../http';
import type { Page } from '../../part';
import { createUser, type World } from '../../world';
import { grantFor, setPassword } from './credentials';
import { isSignupTicket, redeemSignupTicket } from './social';

const FIRST_ID = 900_000;
const MIN_AGE = 13;
const MIN_PASSWORD_LENGTH = 8;
/** Somebody's birthday starts up to this long before it does in UTC. */
const TIME_ZONE_LEAD_MS = 14 * 3_600_000;

/** "viewer" is reserved: that account's token would be the one of "me". */
export const isLoginFree = (world: World, login: string): boolean =>
  login.toLowerCase() !== 'viewer' && !world.userByLogin(login);

/**
 * An empty or malformed birthday gives NaN, which compares as false and so counts as too young.
 * Somebody born on 2010-05-01 passes from 2023-04-30 10:00 UTC on, 14 hours before their
 * thirteenth birthday starts there.
 */
function isOldEnough(world: World, birthday: string): boolean {
  const born = new Date(birthday);
  return born.setUTCFullYear(born.getUTCFullYear() + MIN_AGE) <= world.now() + TIME_ZONE_LEAD_MS;
}

type SignupForm = Partial<Record<'login' | 'password' | 'email' | 'birthday' | 'signup_ticket', string>>;

function refusalOf(
  world: World,
  { login = '', password = '', email = '', birthday = '', signup_ticket: ticket }: SignupForm,
) {
  // Allows 4 to 25 characters, the first a letter or digit: "abc" is too short, and "_abcd" starts
  // wrongly.
  if (!/^[a-z0-9]\w{3,24}$/i.test(login)) return 'invalid_login';
  if (!isLoginFree(world, login)) return 'login_taken';
  if (!email.includes('@')) return 'invalid_email';
  if (!isOldEnough(world, birthday)) return 'too_young';
  if (ticket) return isSignupTicket(world, ticket) ? undefined : 'invalid_ticket';
  return password.length < MIN_PASSWORD_LENGTH ? 'invalid_password' : undefined;
}

export const signUp: Page = async ({ request, response }, { world }) => {
  if (request.method !== 'POST') return sendJson(response, { error: 'invalid_request' }, 405);
  const form: SignupForm = Object.fromEntries(await readForm(request));
  const error = refusalOf(world, form);
  if (error) return sendJson(response, { error }, 400);

  const { login = '', email, signup_ticket: ticket } = form;
  const user = createUser(world, {
    id: String(FIRST_ID + world.users.size),
    login: login.toLowerCase(),
    displayName: login,
    email,
    isEmailVerified: false,
    isPhoneNumberVerified: false,
    createdAt: new Date(world.now()).toISOString(),
    // Keeps the crowd from speaking in the account's name.
    isLurker: true,
  });
  if (ticket) redeemSignupTicket(world, ticket, user);
  // Without a password the account gets a random one. If none were set, `isPasswordOf` would
  // accept the login followed by "-password".
  setPassword(world, user, form.password ?? randomUUID());
  return sendJson(response, grantFor(user));
};
