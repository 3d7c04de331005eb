import * as v from 'valibot';
import { PUBLIC_CLIENT_ID } from '#app/graphql';
import { endpoints, scheduleResponseLimit } from '#app/platform';

const grantSchema = v.object({
  access_token: v.pipe(v.string(), v.nonEmpty()),
  user: v.object({ id: v.string(), login: v.string(), displayName: v.string() }),
});

const refusalSchema = v.object({
  error: v.string(),
  signup_ticket: v.optional(v.string()),
  email: v.optional(v.string()),
});

export type Grant = v.InferOutput<typeof grantSchema>;
type Refusal = v.InferOutput<typeof refusalSchema>;

type Fields = Record<string, string | null | undefined>;

/** The statuses of a response that says why, as for a wrong password. Services differ in which of them they use. */
const REFUSAL_STATUSES = [400, 401, 403];

/** Some phones never give up a dead connection. */
const RESPONSE_LIMIT_MS = 60_000;

/** Asks the identity service for a token; empty fields are left out. Rejects when the request fails. */
export async function requestGrant(
  method: 'password' | 'signup' | 'social',
  clientId: string | undefined,
  fields: Fields,
): Promise<Grant | Refusal> {
  const body = new URLSearchParams({ client_id: clientId ?? PUBLIC_CLIENT_ID });
  for (const [name, value] of Object.entries(fields)) if (value) body.set(name, value);

  const request = new AbortController();
  const cancelLimit = scheduleResponseLimit(RESPONSE_LIMIT_MS, () => request.abort());
  try {
    const url = `${endpoints().identity}/oauth2/${method}`;
    const response = await fetch(url, { method: 'POST', body, signal: request.signal });
    // The errors of `json` and of the validator's `parse` would quote the token.
    const json =
      response.ok || REFUSAL_STATUSES.includes(response.status)
        ? await response.json().catch(() => null)
        : null;
    const result = v.safeParse(response.ok ? grantSchema : refusalSchema, json);
    if (!result.success) throw new Error(`Unusable response to "${method}" (status ${response.status})`);
    return result.output;
  } finally {
    cancelLimit();
  }
}
