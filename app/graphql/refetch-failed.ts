import type { ApolloClient, ObservableQuery } from '@apollo/client';
import { ApolloLink } from '@apollo/client/link';
import { tap } from 'rxjs';
import {
  type Backoff,
  clock,
  createBackoff,
  noop,
  useOnReconnect,
  useOnReturnFromBackground,
} from '#app/platform';
import { readOperationChallenge } from './challenges';
import { hasFurtherPages } from './steps/further-pages';

/** The mounted queries whose last response failed, also if only in part. */
const failedQueries = (client: ApolloClient): ObservableQuery[] =>
  [...client.getObservableQueries('active')].filter((query) => query.getCurrentResult().error);

/** Refetches every mounted query whose last response failed. Each query's own hook gets the outcome. */
export function refetchFailedQueries(client: ApolloClient): void {
  for (const query of failedQueries(client)) query.refetch().catch(noop);
}

/** Whether a failed query may be repeated without the viewer's asking. */
function isRepeatable(query: ObservableQuery): boolean {
  const { data, error } = query.getCurrentResult();
  // A challenge would come up again that the viewer has just closed.
  if (readOperationChallenge(error)) return false;
  // The first page would replace the pages that the viewer has scrolled through.
  return !data || !hasFurtherPages(query);
}

/**
 * Refetches a query without a loading state: until there is another outcome, its component doesn't render. Resolves with
 * whether it was answered.
 */
async function refetchQuietly(query: ObservableQuery): Promise<boolean> {
  const { options } = query;
  const { notifyOnNetworkStatusChange } = options;
  options.notifyOnNetworkStatusChange = false;
  const request = query.refetch();
  // Before the response: if the viewer retries meanwhile, that does show a loading state.
  options.notifyOnNetworkStatusChange = notifyOnNetworkStatusChange;
  const answer = await request.catch(noop);
  return answer !== undefined && !answer.error;
}

const FIRST_PAUSE_MS = 5000;
const LONGEST_PAUSE_MS = 60_000;
/** For a query that shows data already. What it lacks may be a field that always fails. */
const LONGEST_PAUSE_WITH_DATA_MS = 10 * 60_000;

/**
 * Repeats each mounted query that has failed, with growing pauses, until it is answered. So a component that only reads
 * `data` has it in the end, and one that shows the failure needs just a button.
 */
export function createRepeatLink(findClient: () => ApolloClient): ApolloLink {
  const pauses = new WeakMap<ObservableQuery, Backoff>();
  const planned = new WeakSet<ObservableQuery>();

  function plan(query: ObservableQuery): void {
    if (planned.has(query) || !isRepeatable(query)) return;
    const capMs = query.getCurrentResult().data ? LONGEST_PAUSE_WITH_DATA_MS : LONGEST_PAUSE_MS;
    // The same pauses for all, so that what has failed together is repeated in one request.
    const pause = pauses.get(query) ?? createBackoff({ baseMs: FIRST_PAUSE_MS, capMs, jitter: (ms) => ms });
    pauses.set(query, pause);
    planned.add(query);
    clock().setTimeout(async () => {
      planned.delete(query);
      const isWanted = query.hasObservers() && query.getCurrentResult().error;
      if (isWanted && (await refetchQuietly(query))) pauses.delete(query);
    }, pause.next());
  }
  // Once the queries have taken in their responses.
  const planLater = () => void clock().setTimeout(() => failedQueries(findClient()).forEach(plan), 0);
  return new ApolloLink((operation, forward) =>
    forward(operation).pipe(tap({ next: ({ errors }) => errors?.length && planLater(), error: planLater })),
  );
}

/** Repeats the failed queries of all screens at once when the device is back online, and when the app returns. */
export function useFailedQueryRecovery(client: ApolloClient): void {
  function repeatAll(): void {
    for (const query of failedQueries(client)) if (isRepeatable(query)) void refetchQuietly(query);
  }
  useOnReturnFromBackground(repeatAll);
  useOnReconnect(repeatAll);
}
