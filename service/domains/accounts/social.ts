import { randomUUID } from 'node:crypto';
import { escapeHtml, readForm, send, sendJson, sendPage } from '../../http';
import type { Page } from '../../part';
import { perWorld, type World, type WorldUser } from '../../world';
import { grantFor } from './credentials';

/** What ties providers' users, by the name in their code, to ours. */
const stateOf = perWorld(() => ({
  /** Each lets its holder sign up once without a password. */
  tickets: new Map<string, string>(),
  accounts: new Map<string, WorldUser>(),
}));

export const isSignupTicket = (world: World, ticket: string): boolean => stateOf(world).tickets.has(ticket);

/** Uses a ticket up: from now on its holder's provider logs in to the account. */
export function redeemSignupTicket(world: World, ticket: string, user: WorldUser): void {
  const { tickets, accounts } = stateOf(world);
  accounts.set(tickets.get(ticket) ?? '', user);
  tickets.delete(ticket);
}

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
  const { tickets, accounts } = stateOf(world);
  const user = accounts.get(name) ?? world.userByLogin(name);
  if (user) return sendJson(response, grantFor(user));
  const ticket = randomUUID();
  tickets.set(ticket, name);
  return sendJson(
    response,
    { error: 'no_account', signup_ticket: ticket, email: `${name}@example.org` },
    400,
  );
};
