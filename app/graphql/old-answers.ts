import type { ApolloClient, OperationVariables } from '@apollo/client';
import { ApolloLink } from '@apollo/client/link';
import { tap } from 'rxjs';
import { clock } from '#app/platform';
import { refetchQuietly } from './refetch-failed';
import { hasFurtherPages } from './steps/further-pages';

/** An evening's feed asks for thousands of things. */
const MAX_TIMES = 1000;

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
 * Refetches the mounted queries that have one of `subjects` among their variables, and were last answered before `sinceMs`.
 * Their components go on showing the old answers meanwhile.
 */
export function rereadOldAnswers(client: ApolloClient, subjects: readonly string[], sinceMs: number): void {
  const times = answerTimes.get(client);
  for (const query of client.getObservableQueries('active')) {
    const { queryName, variables } = query;
    const isAbout = Object.values(variables).some((value) => subjects.includes(value));
    const answeredAt = times?.get(keyOf(queryName, variables));
    const isOld = answeredAt !== undefined && answeredAt < sinceMs;
    if (isAbout && isOld && !hasFurtherPages(query)) void refetchQuietly(query);
  }
}
