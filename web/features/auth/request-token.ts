import * as v from 'valibot';
import { PUBLIC_CLIENT_ID } from '#app/graphql';
import { endpoints } from '#app/platform';

const grantSchema = v.object({
  access_token: v.pipe(v.string(), v.nonEmpty()),
  user: v.object({ id: v.string(), login: v.string(), displayName: v.string() }),
});

export type Grant = v.InferOutput<typeof grantSchema>;

interface Credentials {
  password: string;
  /** The account is named by one of these two. */
  userId?: string;
  login?: string;
  clientId?: string;
  hostToken?: string | null;
}

/** Trades a password for a fresh token. Null: the password is wrong. Rejects when the request fails. */
export async function requestToken(credentials: Credentials): Promise<Grant | null> {
  const { password, userId, login = '', clientId = PUBLIC_CLIENT_ID, hostToken } = credentials;
  const body = new URLSearchParams({ client_id: clientId, password });
  if (userId) body.set('user_id', userId);
  else body.set('login', login.trim());
  if (hostToken) body.set('trusted_session', hostToken);

  const response = await fetch(`${endpoints().identity}/oauth2/password`, { method: 'POST', body });
  if (response.status === 400) return null;
  // Not `parse`: its error would quote the token.
  const grant = v.safeParse(grantSchema, response.ok ? await response.json() : null);
  if (!grant.success) throw new Error(`Unusable response to a password (status ${response.status})`);
  return grant.output;
}
