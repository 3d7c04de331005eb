import type { FieldPolicy } from '@apollo/client/cache';

interface Connection {
  edges?: readonly { cursor?: string | null }[] | null;
}

/**
 * Joins the pages of a connection, stored under every argument but `after`. A first page replaces the list. A later
 * page is appended only where it continues the list, which a refresh may have replaced meanwhile.
 */
export const joinPages: FieldPolicy<Connection | null> = {
  keyArgs: (args) =>
    Object.keys(args ?? {})
      .filter((name) => name !== 'after')
      .sort(),
  merge(existing, incoming, { args }) {
    if (!args?.after || !existing) return incoming;
    const edges = existing.edges ?? [];
    if (!incoming || edges.findLast((edge) => edge?.cursor)?.cursor !== args.after) return existing;
    return { ...incoming, edges: [...edges, ...(incoming.edges ?? [])] };
  },
};
