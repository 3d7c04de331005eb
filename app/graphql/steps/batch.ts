import { ApolloLink } from '@apollo/client/link';
import { BatchLink } from '@apollo/client/link/batch';
import {
  fallbackHttpConfig,
  parseAndCheckHttpResponse,
  selectHttpOptionsAndBodyInternal,
} from '@apollo/client/link/http';
import { filterOperationVariables } from '@apollo/client/link/utils';
import { OperationTypeNode } from 'graphql';
import { Observable, type TeardownLogic } from 'rxjs';
import { holdFactReads, lifecycle, noop, planTry, scheduleResponseLimit } from '#app/platform';
import { queryTextOf } from './query-text';

const BATCH_WAIT_MS = 10;
const BATCH_MAX = 20;
const RESPONSE_LIMIT_MS = 60_000;
/** Between these times a query that has no answer yet is sent again. */
const LATE_MS = [8000, 12_000] as const;

/**
 * The context of an operation that a first picture waits for. It is sent at once in a request of its own, because a
 * batch answers only as fast as its slowest operation.
 */
export const UNBATCHED = { isUnbatched: true } as const;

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

/**
 * Sends queries again while their answer is late, with growing pauses, and at once when the app returns or the network
 * changes: a connection can die without a word. The first answer counts. A failure counts once no other request is open.
 */
function askUntilAnswered<Answer>(
  ask: () => Promise<Answer>,
  whenOver: (teardown: TeardownLogic) => void,
): Promise<Answer> {
  return new Promise((resolve, reject) => {
    let open = 0;
    let cancelNext = noop;
    whenOver(() => cancelNext());
    function send(pauses: number): void {
      const [fromMs, toMs] = LATE_MS;
      open++;
      ask().then(resolve, (error) => --open === 0 && reject(error));
      cancelNext = planTry(
        fromMs * pauses,
        toMs * pauses,
        () => send(pauses * 2),
        () => send(1),
      );
    }
    send(1);
  });
}

interface BatchOptions {
  uri: string;
  /** Called for each operation when its request is sent. */
  onDispatch(operation: ApolloLink.Operation): void;
  /** Calls back to hand out a batch's answers. The cache can then tell its watchers once, and not after each answer. */
  deliver(handOut: () => void): void;
}

/**
 * The terminating link: batches the operations of a few milliseconds into one request. In the background, where the
 * phone holds the timers that a batch waits for, each goes out alone.
 */
export const createBatchLink = (options: BatchOptions): ApolloLink =>
  ApolloLink.split(
    (operation) => operation.getContext().isUnbatched === true || lifecycle().getState() === 'background',
    createQueue(options, 1),
    createQueue(options, BATCH_MAX),
  );

/** Sends a batch as soon as it holds `batchMax` operations, else after the wait. */
function createQueue({ uri, onDispatch, deliver }: BatchOptions, batchMax: number): ApolloLink {
  return new BatchLink({
    batchInterval: BATCH_WAIT_MS,
    batchMax,
    batchKey: (operation) => batchKey(uri, operation),
    batchHandler: (operations) =>
      new Observable((observer) => {
        // Aborts the request once all its operations are cancelled.
        const controller = new AbortController();
        observer.add(() => controller.abort());
        // Some phones never give up a dead connection.
        observer.add(
          scheduleResponseLimit(RESPONSE_LIMIT_MS, () => observer.error(new Error('No response'))),
        );
        const requests = operations.map(requestOf);
        const request = {
          ...requests[0]?.options,
          body: JSON.stringify(requests.map(({ body }) => body)),
          signal: controller.signal,
        } as RequestInit;
        const ask = async () => {
          const response = await fetch(uri, request);
          holdFactReads(response.headers);
          return parseAndCheckHttpResponse(operations)(response);
        };
        const answer = operations.every(isQuery)
          ? askUntilAnswered(ask, (teardown) => observer.add(teardown))
          : ask();
        operations.forEach(onDispatch);
        answer.then(
          (results) => {
            deliver(() => observer.next(results));
            observer.complete();
          },
          (error) => observer.error(error),
        );
      }),
  });
}
