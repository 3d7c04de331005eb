import { randomUUID } from 'node:crypto';
import { escapeHtml, readForm, send, sendJson, sendPage } from '../../http';
import type { Page } from '../../part';
import { perWorld } from '../../world';
import { grantFor } from './credentials';

/** Tickets from social providers. Each lets its holder sign up once without a password. */
export const signupTicketsOf = perWorld(() => new Set<string>());

/** Serves the consent page of every provider. */
export const serveConsent: Page = ({ response, url: { searchParams: query } }, { origin }) => {
  const returnTo = query.get('redirect_uri') ?? '';
  if (returnTo !== `${origin()}/wv/auth/login`)
    return send(response, 400, 'text/plain', 'Unknown redirect_uri.');
  const link = (label: string, result: Record<string, string>) => {
    const fragment = new URLSearchParams({ state: query.get('state') ?? '', ...result });
    return `<p><a href="${escapeHtml(`${returnTo}#${fragment}`)}">${label}</a></p>`;
  };
  return sendPage(
    response,
    'Sign in',
    `<h1>${escapeHtml(query.get('provider') ?? '')}</h1><p>The provider would ask who you are here.</p>
${link('Continue as me', { code: 'me-code' })}${link('Continue as a newcomer', { code: 'newcomer-code' })}
${link('Cancel', { error: 'access_denied' })}`,
  );
};

/** A provider's code is a name and "-code". A name without an account earns a sign-up ticket. */
export const exchangeCode: Page = async ({ request, response }, { world }) => {
  if (request.method !== 'POST') return sendJson(response, { error: 'invalid_request' }, 405);
  const name = /^(\w+)-code$/.exec((await readForm(request)).get('code') ?? '')?.[1];
  if (!name) return sendJson(response, { error: 'invalid_grant' }, 400);
  const user = world.userByLogin(name);
  if (user) return sendJson(response, grantFor(user));
  const ticket = randomUUID();
  signupTicketsOf(world).add(ticket);
  return sendJson(
    response,
    { error: 'no_account', signup_ticket: ticket, email: `${name}@example.org` },
    400,
  );
};
