import { TOKEN_KEY } from '../device';

/** The login of this moment. Another viewer can follow at any time. */
export const readLogin = (): string | null => localStorage.getItem(TOKEN_KEY);

export const authorizationOf = (login: string | null): Record<string, string> =>
  login ? { Authorization: `OAuth ${login}` } : {};

/** Gives up a request without a response. A phone may keep a dead connection open for ever. */
export const timeLimit = (): AbortSignal => AbortSignal.timeout(8000);

/** Runs a GraphQL query as the signed-in viewer. The host has a client of its own, apart from the app's. */
export async function askService<Data>(
  query: string,
  variables: Record<string, unknown> = {},
  login = readLogin(),
): Promise<Data> {
  const response = await fetch('/gql', {
    method: 'POST',
    headers: authorizationOf(login),
    body: JSON.stringify([{ operationName: /query (\w+)/.exec(query)?.[1], query, variables }]),
    signal: timeLimit(),
  });
  const [{ data, errors }] = (await response.json()) as [{ data: Data; errors?: { message: string }[] }];
  if (errors) throw new Error(errors[0]?.message);
  return data;
}
