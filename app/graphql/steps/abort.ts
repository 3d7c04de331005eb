import { ApolloLink } from '@apollo/client/link';
import { Observable } from 'rxjs';

/** The signal by which the caller may give an operation up. */
export const signalOf = (context: Record<string, unknown> | undefined): AbortSignal | undefined =>
  (context?.fetchOptions as RequestInit | undefined)?.signal ?? undefined;

/** The phone's own signals don't say why they ended. */
const reasonOf = (signal: AbortSignal): unknown =>
  signal.reason ?? Object.assign(new Error('The caller has given up'), { name: 'AbortError' });

/**
 * Ends an aborted operation for its caller. What travels with it in the same request goes on: the request itself
 * never sees the signal.
 */
export const createAbortLink = () =>
  new ApolloLink((operation, forward) => {
    const signal = signalOf(operation.getContext());
    if (!signal) return forward(operation);
    return new Observable((observer) => {
      const abort = () => observer.error(reasonOf(signal));
      if (signal.aborted) return abort();
      signal.addEventListener('abort', abort);
      observer.add(() => signal.removeEventListener('abort', abort));
      forward(operation).subscribe(observer);
    });
  });
