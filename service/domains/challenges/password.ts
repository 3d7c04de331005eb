import { randomBytes } from 'node:crypto';
import { readForm, sendJson } from '../../http';
import type { Page } from '../../part';
import { tokenOf } from '../../world';
import { stateOf } from './state';

/** A password is the login and "-password". It earns a new token for the same viewer; the old one stays valid. */
export const checkPassword: Page = async ({ request, response }, { world }) => {
  if (request.method !== 'POST') return sendJson(response, { error: 'invalid_request' }, 405);
  const form = await readForm(request);
  const user = world.users.get(form.get('user_id') ?? '') ?? world.userByLogin(form.get('login') ?? '');
  if (!user || form.get('password') !== `${user.login}-password`) {
    return sendJson(response, { error: 'invalid_grant' }, 400);
  }
  const token = `${tokenOf(user.login)}.${randomBytes(8).toString('hex')}`;
  stateOf(world).freshTokens.add(token);
  const { id, login, displayName } = user;
  return sendJson(response, { access_token: token, user: { id, login, displayName } });
};
