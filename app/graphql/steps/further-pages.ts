import type { ApolloClient } from '@apollo/client';
import { ApolloLink } from '@apollo/client/link';
import { asapScheduler, map, observeOn } from 'rxjs';
import { isRecord } from '#app/platform';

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

/** The context of a query whose answer is a list's first page. The pages that have been appended to it stay. */
export const KEEPS_PAGES = { keepsPages: true } as const;

interface Connection {
  edges: readonly ({ cursor?: string | null } | null)[];
  pageInfo?: { hasNextPage?: boolean | null } | null;
}

const isConnection = (value: unknown): value is Connection => isRecord(value) && Array.isArray(value.edges);

/** Puts a list's pages behind its new first one. If that no longer leads to them, the list stays as it is. */
function joinFirstPage(first: Connection, known: Connection): Connection {
  const count = first.edges.length;
  // A list without `pageInfo` has no pages.
  const isWhole = !first.pageInfo || first.pageInfo.hasNextPage === false || known.edges.length <= count;
  if (isWhole) return first;
  const cursors = first.edges.map((edge) => edge?.cursor);
  const end = cursors.at(-1) ? known.edges.findIndex((edge) => edge?.cursor === cursors.at(-1)) : -1;
  if (end < 0) return known;
  // In a list by viewers, the last entry can have risen from a further page. What stood above it there is still listed.
  const further = known.edges
    .slice(Math.min(end + 1, count))
    .filter((edge) => !cursors.includes(edge?.cursor));
  return { ...first, pageInfo: known.pageInfo, edges: [...first.edges, ...further] };
}

/** The answer, with the further pages that are known of its lists. */
function withKnownPages(answer: unknown, known: unknown): unknown {
  if (isConnection(answer) && isConnection(known)) return joinFirstPage(answer, known);
  if (!isRecord(answer) || !isRecord(known)) return answer;
  return Object.fromEntries(
    Object.entries(answer).map(([name, value]) => [name, withKnownPages(value, known[name])]),
  );
}

/**
 * Hands a list's further page out after the batch that it came in. Inside it, the query would first end its loading, and
 * get the page a moment later. A list whose end shows in that moment requests the same page again, and then never gets it.
 */
export const createFurtherPagesLink = () =>
  new ApolloLink((operation, forward) => {
    const { [IS_FURTHER_PAGE]: isFurtherPage, keepsPages } = operation.getContext();
    if (isFurtherPage) return forward(operation).pipe(observeOn(asapScheduler));
    if (!keepsPages) return forward(operation);
    const { client, query, variables } = operation;
    return forward(operation).pipe(
      map((response) => {
        const known = client.readQuery({ query, variables, returnPartialData: true });
        return { ...response, data: withKnownPages(response.data, known) as typeof response.data };
      }),
    );
  });
