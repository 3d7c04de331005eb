import { ApolloLink } from '@apollo/client/link';
import { Observable } from 'rxjs';

/** The abort signal of an operation, if the caller gave one. */
export const signalOf = (context: Record<string, unknown> | undefined): AbortSignal | undefined =>
  (context?.fetchOptions as RequestInit | undefined)?.signal ?? undefined;

/** Abort signals on phones have no `reason`. */
const reasonOf = (signal: AbortSignal): unknown =>
  signal.reason ?? Object.assign(new Error('The caller has given up'), { name: 'AbortError' });

/**
 * Ends an aborted operation for its caller. The batched request never sees the signal, so its other
 * operations continue.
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
