import { ServerError } from '@apollo/client/errors';
import { ApolloLink } from '@apollo/client/link';
import { Observable, tap } from 'rxjs';
import { clock } from '#app/platform';
import { PUBLIC_CLIENT_ID } from '../public-client-id';

/**
 * How long to wait for the stored login: longer than any key store takes, yet too short to stall a start without one.
 */
const SESSION_WAIT_MS = 2000;

export interface Credentials {
  getToken(): string | null;
  /** Settles once it is certain whether the viewer is signed in; null when it is. */
  whenKnown?(): Promise<void> | null;
  /** Called when the service refuses a request that carried `token` with a 401. */
  onRefused?(token: string): void;
}

/** Whether the service refuses a login. A page of HTML is a gateway's or a hotel's, and says nothing about it. */
const isRefusal = (error: unknown): boolean =>
  ServerError.is(error) &&
  error.statusCode === 401 &&
  Boolean(error.response.headers.get('Content-Type')?.includes('json'));

/**
 * Adds the client id and the viewer's token. The first operations wait for the stored login, or a signed-in
 * viewer would start with anonymous data in the cache.
 */
export const createAuthLink = ({ getToken, whenKnown, onRefused }: Credentials) =>
  new ApolloLink((operation, forward) => {
    const send = () => {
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
      const reportRefusal = (error: unknown) => {
        if (token && usesSessionToken && isRefusal(error)) onRefused?.(token);
      };
      return forward(operation).pipe(tap({ error: reportRefusal }));
    };
    const known = whenKnown?.();
    if (!known) return send();
    return new Observable((observer) => {
      let isSent = false;
      const sendOnce = () => {
        if (isSent || observer.closed) return;
        isSent = true;
        observer.add(send().subscribe(observer));
      };
      const timer = clock().setTimeout(sendOnce, SESSION_WAIT_MS);
      observer.add(() => clock().clearTimeout(timer));
      known.then(sendOnce, sendOnce);
    });
  });
