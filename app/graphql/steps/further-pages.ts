import type { ApolloClient } from '@apollo/client';
import { ApolloLink } from '@apollo/client/link';
import { asapScheduler, observeOn } from 'rxjs';

const IS_FURTHER_PAGE = 'isFurtherPage';

const withFurtherPages = new WeakSet<object>();

/** Whether further pages have been requested for a query, which its refetch would drop. */
export const hasFurtherPages = (query: object): boolean => withFurtherPages.has(query);

/** Marks what the query's `fetchMore` requests, for `createFurtherPagesLink`. */
export function markFurtherPages<T extends ReturnType<ApolloClient['watchQuery']>>(query: T): T {
  const { fetchMore } = query;
  query.fetchMore = ((options: Parameters<typeof fetchMore>[0]) => {
    withFurtherPages.add(query);
    const context = { ...(options.context ?? query.options.context), [IS_FURTHER_PAGE]: true };
    return fetchMore.call(query, { ...options, context });
  }) as typeof fetchMore;
  return query;
}

/**
 * Hands a list's further page out after the batch that it came in. Inside it, the query would first end its loading, and
 * get the page a moment later. A list whose end shows in that moment requests the same page again, and then never gets it.
 */
export const createFurtherPagesLink = () =>
  new ApolloLink((operation, forward) =>
    operation.getContext()[IS_FURTHER_PAGE]
      ? forward(operation).pipe(observeOn(asapScheduler))
      : forward(operation),
  );
