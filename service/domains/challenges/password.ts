/*
 * Checks a password, and a one-time code if asked, and answers with an access token. The token is
 * also noted as fresh in the challenge state, where sending a phone code looks for it. Each failed
 * check ends the request, so no token is granted before the last one has passed.
 */
import { readForm, sendJson } from '../../http';
import type { Page } from '../../part';
import { checkLoginCode, grantFor, isPasswordOf } from '../accounts';
import { stateOf } from './state';

/** Trades a password for a fresh token. With `challenge=otp` it takes a one-time code too. */
export const checkPassword: Page = async ({ request, response }, { world }) => {
  if (request.method !== 'POST') return sendJson(response, { error: 'invalid_request' }, 405);
  const refuse = (error: string) => sendJson(response, { error }, 400);
  const form = await readForm(request);
  // The user id is tried first, and the login serves when that finds nobody.
  const user = world.users.get(form.get('user_id') ?? '') ?? world.userByLogin(form.get('login') ?? '');
  if (!user) return refuse('unknown_user');
  if (!isPasswordOf(world, user, form.get('password') ?? '')) return refuse('invalid_grant');
  const codeError = form.get('challenge') === 'otp' && checkLoginCode(world, user, form.get('otp'));
  if (codeError) return refuse(codeError);

  const grant = grantFor(user);
  stateOf(world).freshTokens.add(grant.access_token);
  return sendJson(response, grant);
};
