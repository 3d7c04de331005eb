import { randomUUID } from 'node:crypto';
import { readForm, sendJson, sendPage } from '../../http';
import type { Page, PageRequest } from '../../part';
import { perWorld, type World, type WorldUser } from '../../world';

const CODE_LIFE_MS = 300_000;
const COOKIE = 'site-session';

const codesOf = perWorld(() => new Map<string, { user: WorldUser; expiresAt: number }>());
const sessionsOf = perWorld(() => new Map<string, WorldUser>());

export function issueRelayCode(world: World, user: WorldUser): string {
  const code = randomUUID();
  codesOf(world).set(code, { user, expiresAt: world.now() + CODE_LIFE_MS });
  return code;
}

export function signInOnSite({ response }: PageRequest, world: World, user: WorldUser): void {
  const session = randomUUID();
  sessionsOf(world).set(session, user);
  response.setHeader('Set-Cookie', `${COOKIE}=${session}; Path=/; HttpOnly; SameSite=Lax`);
}

/** Who is signed in on the website, which knows nothing of the app's token. */
export function siteViewerOf({ request }: PageRequest, world: World): WorldUser | null {
  const session = new RegExp(`(?:^|; )${COOKIE}=([^;]+)`).exec(request.headers.cookie ?? '')?.[1];
  return sessionsOf(world).get(session ?? '') ?? null;
}

/** Accepts only a path of this site: a browser would read "//host" and "/\host" as another one. */
const localPath = (next: string | null) => (next && /^\/(?![/\\])\S*$/.test(next) ? next : '/');

// The code is in the fragment, which only a script can send.
const HANDOFF = `<p>Signing you in…</p><script>
const code = new URLSearchParams(location.hash.slice(1)).get('relayToken') ?? '';
fetch(location.pathname + location.search, { method: 'POST', body: new URLSearchParams({ code }) })
  .then((response) => response.json())
  .then(({ next }) => location.replace(next));
</script>`;

/** Trades a relay code for a session and goes on to `next`; with a used or old code it goes on signed out. */
export const serveHandoff: Page = async (page, { world }) => {
  const { request, response, url } = page;
  if (request.method !== 'POST') return sendPage(response, 'Signing in', HANDOFF);
  const code = (await readForm(request)).get('code') ?? '';
  const issued = codesOf(world).get(code);
  codesOf(world).delete(code);
  if (issued && issued.expiresAt > world.now()) signInOnSite(page, world, issued.user);
  return sendJson(response, { next: localPath(url.searchParams.get('next')) });
};
