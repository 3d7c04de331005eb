import { ServerError } from '@apollo/client/errors';
import { ApolloLink } from '@apollo/client/link';
import { defer, retry, tap, throwError } from 'rxjs';
import { clock, REGISTERED_MS } from '#app/platform';
import { PUBLIC_CLIENT_ID } from '../public-client-id';

export interface Credentials {
  getToken(): string | null;
  /** Called when the service refuses a request that carried `token` with a 401. Once it has accepted `token`, it must do so twice. */
  onRefused?(token: string): void;
}

/** Whether the service refuses a login. A page of HTML is a gateway's or a hotel's, and says nothing about it. */
const isRefusal = (error: unknown): boolean =>
  ServerError.is(error) &&
  error.statusCode === 401 &&
  Boolean(error.response.headers.get('Content-Type')?.includes('json'));

/** The token that the service accepted last, also from another surface: each has its own client, and all share the login. */
let accepted: string | null = null;

/**
 * Adds the client id and the viewer's token. If a token is refused that was accepted before, the request is sent once more: servers
 * that restart refuse good ones, and what they refuse wasn't run.
 */
export const createAuthLink = ({ getToken, onRefused }: Credentials) =>
  new ApolloLink((operation, forward) => {
    const token = getToken();
    // A refusal of a token that the caller supplied says nothing about the session's.
    const usesSessionToken = !operation.getContext().headers?.Authorization;
    operation.setContext(({ headers }) => ({
      headers: {
        'Client-ID': PUBLIC_CLIENT_ID,
        ...(token ? { Authorization: `OAuth ${token}` } : null),
        ...headers,
      },
    }));
    const isOwnRefusal = (error: unknown) => usesSessionToken && token !== null && isRefusal(error);
    async function waitAfter(error: unknown): Promise<void> {
      await new Promise<void>((resolve) => void clock().setTimeout(resolve, REGISTERED_MS));
      // The viewer has left, or another request has found out that the login is over.
      if (getToken() !== token) throw error;
    }
    return defer(() => forward(operation)).pipe(
      retry({
        count: 1,
        delay: (error) =>
          token === accepted && isOwnRefusal(error) ? waitAfter(error) : throwError(() => error),
      }),
      tap({
        next() {
          if (usesSessionToken && token) accepted = token;
        },
        error: (error) => token && isOwnRefusal(error) && onRefused?.(token),
      }),
    );
  });
