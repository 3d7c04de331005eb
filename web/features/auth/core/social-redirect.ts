import * as v from 'valibot';
import { endpoints, parseJson } from '#app/platform';
import { attempt } from '#web/platform';
import type { AuthProvider } from './providers';

const PENDING_KEY = 'social-auth-pending';
const RETURN_PATH = '/wv/auth/login';

const pendingSchema = v.object({ state: v.string(), authProvider: v.string(), next: v.optional(v.string()) });

/** How a visit to a provider's page ended. Without a code the viewer cancelled, or the visit wasn't ours. */
export interface SocialAuthStatus {
  authProvider?: string;
  code?: string;
  /** The `next` of the page that started the visit. */
  next?: string;
}

/** A browser's social sign-in: leaves for the provider's page, which returns to the login page. */
export function leaveForProvider(authProvider: AuthProvider, next: unknown): void {
  const state = crypto.getRandomValues(new Uint32Array(4)).join('-');
  const pending = { state, authProvider, next: typeof next === 'string' ? next : undefined };
  attempt(() => sessionStorage.setItem(PENDING_KEY, JSON.stringify(pending)));
  const query = new URLSearchParams({
    provider: authProvider,
    state,
    redirect_uri: location.origin + RETURN_PATH,
  });
  location.assign(`${endpoints().identity}/oauth2/social/authorize?${query}`);
}

/** Reads a provider's result from the address's fragment. Undefined when the fragment holds none. */
export function readSocialAuthStatus(fragment: URLSearchParams): SocialAuthStatus | undefined {
  if (!fragment.has('state')) return undefined;
  const pending = parseJson(attempt(() => sessionStorage.getItem(PENDING_KEY), null));
  // Otherwise a link could sign the viewer in to the account of whoever made the link.
  if (!v.is(pendingSchema, pending) || pending.state !== fragment.get('state')) return {};
  return { authProvider: pending.authProvider, next: pending.next, code: fragment.get('code') ?? undefined };
}
