import { ServerError } from '@apollo/client/errors';
import { ApolloLink } from '@apollo/client/link';
import { tap } from 'rxjs';
import { PUBLIC_CLIENT_ID } from '../public-client-id';

export interface Credentials {
  getToken(): string | null;
  /** Called when the service refuses a request that carried `token` with a 401. */
  onRefused?(token: string): void;
}

/** Whether the service refuses a login. A page of HTML is a gateway's or a hotel's, and says nothing about it. */
const isRefusal = (error: unknown): boolean =>
  ServerError.is(error) &&
  error.statusCode === 401 &&
  Boolean(error.response.headers.get('Content-Type')?.includes('json'));

/** Adds the client id and the viewer's token. */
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
    const reportRefusal = (error: unknown) => {
      if (token && usesSessionToken && isRefusal(error)) onRefused?.(token);
    };
    return forward(operation).pipe(tap({ error: reportRefusal }));
  });
