import type { ApolloClient, OperationVariables } from '@apollo/client';
import { ApolloLink } from '@apollo/client/link';
import { tap } from 'rxjs';
import { clock } from '#app/platform';
import { rereadIntoCache } from './reread-queries';
import { hasFurtherPages } from './steps/further-pages';

/** An evening's feed asks for thousands of things. */
const MAX_TIMES = 1000;
/** They take over a minute. What still fails then may be a field that always does. */
const MAX_TRIES = 6;

const keyOf = (name = '', variables: OperationVariables = {}): string => name + JSON.stringify(variables);

/** When each client's queries were last answered, by their names and variables. */
const answerTimes = new WeakMap<ApolloClient, Map<string, number>>();

/** Notes when queries are answered, for `rereadOldAnswers`. */
export const createAnswerTimesLink = (findClient: () => ApolloClient): ApolloLink =>
  new ApolloLink((operation, forward) =>
    forward(operation).pipe(
      tap(() => {
        const times = answerTimes.get(findClient()) ?? new Map<string, number>();
        answerTimes.set(findClient(), times);
        const key = keyOf(operation.operationName, operation.variables);
        times.delete(key);
        times.set(key, clock().now());
        const [oldest = ''] = times.keys();
        if (times.size > MAX_TIMES) times.delete(oldest);
      }),
    ),
  );

/**
 * Reads the mounted queries again that have one of `subjects` among their variables, and were last answered before
 * `sinceMs`. Their components go on showing the old answers until the new ones are there, also if a request fails.
 */
export function rereadOldAnswers(client: ApolloClient, subjects: readonly string[], sinceMs: number): void {
  const times = answerTimes.get(client);
  for (const shown of client.getObservableQueries('active')) {
    const { query, queryName, variables, options } = shown;
    const key = keyOf(queryName, variables);
    const isAbout = Object.values(variables).some((value) => subjects.includes(value));
    const isOld = (times?.get(key) ?? sinceMs) < sinceMs;
    if (!isAbout || !isOld || hasFurtherPages(shown)) continue;
    let triesLeft = MAX_TRIES;
    const isWanted = () =>
      triesLeft-- > 0 && shown.hasObservers() && keyOf(queryName, shown.variables) === key;
    // A refetch by the component itself could lose the old answer to a failure.
    rereadIntoCache(client, { query, variables, context: options.context }, isWanted);
  }
}
