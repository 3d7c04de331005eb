import { ApolloLink } from '@apollo/client/link';
import { mergeMap, Observable, of } from 'rxjs';
import { isRecord } from '#app/platform';

/** A challenge that came in an operation's place of being carried out. */
export interface OperationChallenge {
  type: string;
  /** Empty when the answer has none. */
  requestId: string;
  /** As the service sent it. */
  challenge: Record<string, unknown>;
}

export interface ChallengeHandlerContext {
  challenge: OperationChallenge;
  operation: Pick<ApolloLink.Operation, 'operationName' | 'variables'>;
  /** Sends the operation again; the caller gets the new answer. */
  replay(): void;
  /** The caller gets the challenged answer. */
  abort(): void;
}

export type ChallengeHandler = (context: ChallengeHandlerContext) => void;

/** By challenge type. */
export type ChallengeHandlers = ReadonlyMap<string, ChallengeHandler>;

export const textOf = (value: unknown): string => (typeof value === 'string' ? value : '');

export function readOperationChallenge(response: unknown): OperationChallenge | null {
  const extensions = isRecord(response) ? response.extensions : null;
  const challenge = isRecord(extensions) ? extensions.challenge : null;
  if (!isRecord(extensions) || !isRecord(challenge)) return null;
  const type = textOf(challenge.type);
  return type ? { type, requestId: textOf(extensions.requestID), challenge } : null;
}

/** Holds a challenged answer back until its handler has decided. A type that nobody handles goes to the caller. */
export const createChallengeLink = (handlers: ChallengeHandlers) =>
  new ApolloLink((operation, forward) => {
    const send = (): Observable<ApolloLink.Result> =>
      forward(operation).pipe(
        mergeMap((result) => {
          const challenge = readOperationChallenge(result);
          const handle = challenge && handlers.get(challenge.type);
          if (!handle) return of(result);
          return new Observable<ApolloLink.Result>((observer) =>
            handle({
              challenge,
              operation,
              // The new answer may be challenged too, say by another kind.
              replay: () => void send().subscribe(observer),
              abort() {
                observer.next(result);
                observer.complete();
              },
            }),
          );
        }),
      );
    return send();
  });
