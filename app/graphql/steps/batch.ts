import { ApolloLink } from '@apollo/client/link';
import {
  fallbackHttpConfig,
  parseAndCheckHttpResponse,
  selectHttpOptionsAndBodyInternal,
} from '@apollo/client/link/http';
import { filterOperationVariables } from '@apollo/client/link/utils';
import { OperationTypeNode } from 'graphql';
import { Observable, type Subscriber } from 'rxjs';
import { clock, lifecycle, noteServiceTime, obeyRetryAfter, type TimerHandle } from '#app/platform';
import { queryKey } from '../answer-times';
import { JOINED } from './newest-answer';
import { type OpenRequest, openRequest } from './open-request';
import { queryTextOf } from './query-text';

const BATCH_WAIT_MS = 10;
const BATCH_MAX = 20;

/**
 * The context of an operation that a first picture waits for. It is sent at once in a request of its own, because a
 * batch answers only as fast as its slowest operation.
 */
export const UNBATCHED = { isUnbatched: true } as const;

/**
 * The context of a query that is repeated because it had no answer. If its former request is still open, it waits for that:
 * the service may only be slow.
 */
export const REPEAT = { isRepeat: true } as const;

const isQuery = ({ operationType }: ApolloLink.Operation) => operationType === OperationTypeNode.QUERY;

/**
 * A key for batching: operations with the same key may travel in one request. Queries travel apart from mutations, because
 * only they can be sent again.
 */
export function batchKey(uri: string, operation: ApolloLink.Operation): string {
  const { headers, http, fetchOptions, credentials } = operation.getContext();
  const pairs = Object.entries((headers ?? {}) as Record<string, string>)
    .map(([name, value]) => [name.toLowerCase(), value] as const)
    .sort(([a], [b]) => (a < b ? -1 : a > b ? 1 : 0));
  const options = [http ?? null, fetchOptions ?? null, credentials ?? null];
  return JSON.stringify([uri, isQuery(operation), pairs, ...options]);
}

/** An operation's request options, without the signal, which aborts that operation only. */
function requestOf(operation: ApolloLink.Operation) {
  const { headers, http, fetchOptions, credentials } = operation.getContext();
  const { signal: _, ...options } = (fetchOptions ?? {}) as RequestInit;
  const own = { headers, http, options, credentials };
  const text = () => queryTextOf(operation.query);
  const request = selectHttpOptionsAndBodyInternal(operation, text, fallbackHttpConfig, own);
  const { variables } = request.body;
  if (variables) request.body.variables = filterOperationVariables(variables, operation.query);
  return request;
}

/** Sends operations in one request. */
async function sendTogether(
  uri: string,
  operations: ApolloLink.Operation[],
  signal: AbortSignal,
): Promise<ApolloLink.Result[]> {
  const requests = operations.map(requestOf);
  const body = JSON.stringify(requests.map(({ body }) => body));
  const askedAtMs = clock().now();
  const response = await fetch(uri, { ...requests[0]?.options, body, signal } as RequestInit);
  obeyRetryAfter(response.headers);
  noteServiceTime(response.headers, askedAtMs);
  const results = [await parseAndCheckHttpResponse(operations)(response)].flat();
  if (results.length === operations.length) return results;
  throw new Error(`${results.length} answers to ${operations.length} operations`);
}

interface BatchOptions {
  uri: string;
  /** Called for each operation when its request is sent. */
  onDispatch(operation: ApolloLink.Operation): void;
  /** Calls back to hand out a batch's answers. The cache can then tell its watchers once, and not after each answer. */
  deliver(handOut: () => void): void;
}

interface Asked {
  operation: ApolloLink.Operation;
  observer: Subscriber<ApolloLink.Result>;
}

/** How long a request from the background may keep others waiting. */
const BACKGROUND_WAIT_MS = 1000;

/**
 * The terminating link: batches the operations of a few milliseconds into one request. In the background the phone may hold
 * the timer that a batch waits for. So there the first operation leaves at once, and the others no later than its answer. The
 * library's `BatchLink` always waits for its timer, and can't let a repeat join an open request.
 */
export function createBatchLink({ uri, onDispatch, deliver }: BatchOptions): ApolloLink {
  const batches = new Map<string, Set<Asked>>();
  /** The queries that had no answer in time, by their keys. */
  const unanswered = new Map<string, readonly [request: OpenRequest<ApolloLink.Result>, index: number]>();
  let timer: TimerHandle = null;
  /** When a request that has no answer yet left from the background. */
  let leftBackgroundMs = Number.NEGATIVE_INFINITY;

  const isInBackground = () => lifecycle().getState() === 'background';
  const keyOf = (operation: ApolloLink.Operation) =>
    batchKey(uri, operation) + queryKey(operation.operationName, operation.variables);

  function send(batch: Iterable<Asked>): void {
    const asked = [...batch];
    const operations = asked.map(({ operation }) => operation);
    const keys = new Set<string>();
    if (isInBackground()) leftBackgroundMs = clock().monotonic();
    const request = openRequest({
      ask: (signal) => sendTogether(uri, operations, signal),
      isRead: operations.every(isQuery),
      deliver,
      onUnanswered(late) {
        for (const [index, operation] of operations.entries()) {
          const key = keyOf(operation);
          unanswered.set(key, [late, index]);
          keys.add(key);
        }
      },
      onEnd() {
        for (const key of keys) if (unanswered.get(key)?.[0] === request) unanswered.delete(key);
        leftBackgroundMs = Number.NEGATIVE_INFINITY;
        if (isInBackground()) sendAll();
      },
    });
    request.join(asked.map(({ observer }, index) => [observer, index]));
    operations.forEach(onDispatch);
  }

  function sendAll(): void {
    clock().clearTimeout(timer);
    timer = null;
    const due = [...batches.values()];
    batches.clear();
    for (const batch of due) if (batch.size > 0) send(batch);
  }

  function add(asked: Asked): void {
    timer ??= clock().setTimeout(sendAll, BATCH_WAIT_MS);
    const key = batchKey(uri, asked.operation);
    const batch = batches.get(key) ?? new Set();
    batches.set(key, batch.add(asked));
    asked.observer.add(() => batch.delete(asked));
    if (isInBackground() && clock().monotonic() - leftBackgroundMs > BACKGROUND_WAIT_MS) sendAll();
    else if (batch.size === BATCH_MAX) {
      batches.delete(key);
      send(batch);
    }
  }

  return new ApolloLink(
    (operation) =>
      new Observable((observer) => {
        const { isRepeat, isUnbatched } = operation.getContext();
        if (unanswered.size > 0) {
          const key = keyOf(operation);
          const [late, index = 0] = unanswered.get(key) ?? [];
          if (isRepeat && late) {
            operation.setContext(JOINED);
            late.join([[observer, index]]);
            return onDispatch(operation);
          }
          // What is asked from now on must not get an older answer.
          unanswered.delete(key);
        }
        // All phones may repeat at the same time, so there they have no request for each query.
        if (isUnbatched && !isRepeat) send([{ operation, observer }]);
        else add({ operation, observer });
      }),
  );
}
