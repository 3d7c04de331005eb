import type { ApolloClient } from '@apollo/client';
import { ApolloLink } from '@apollo/client/link';
import { print } from 'graphql';
import { from, Observable, throwError } from 'rxjs';
import { expect, vi } from 'vitest';
import { createContext } from '../../service/context';
import { domains } from '../../service/domains';
import { runOperation } from '../../service/graphql/run';
import { currentSchema } from '../../service/graphql/schema';
import type { Operation } from '../../service/part';
import { createWorld, type World, type WorldUser } from '../../service/world';
import { createTestGraphQLClient } from './graphql';

const contextOf = (world: World, viewer: WorldUser | null) => ({
  service: createContext(world, domains),
  world,
  viewer,
});

/** A client whose operations run on the stand-in service's own schema and world, without a network. */
export function createServiceGraphQLClient({
  world = createWorld(),
  viewer,
  failing = new Set(),
}: {
  world?: World;
  /** The login of who is signed in. */
  viewer?: string;
  /** The names of operations whose next request fails, which takes them out of the set. */
  failing?: Set<string>;
} = {}) {
  const request = contextOf(world, viewer ? world.userByLogin(viewer) : null);
  const transport = new ApolloLink(({ operationName, query, variables }) =>
    failing.delete(operationName ?? '')
      ? throwError(() => new Error('service error'))
      : from(runOperation(currentSchema(), { operationName, query: print(query), variables }, request)),
  );
  return { client: createTestGraphQLClient({}, { transport }).client, world };
}

/**
 * Holds the response to the client's next operation, or next mutation, which the service carries out at once. The
 * returned function delivers it, or an error in its place.
 */
export function holdNextResponse(client: ApolloClient, kind?: 'mutation'): (error?: Error) => Promise<void> {
  const { link } = client;
  let deliver: ((error?: Error) => void) | undefined;
  const hold = new ApolloLink((operation, forward) => {
    if (kind && operation.operationType !== kind) return forward(operation);
    client.setLink(link);
    return new Observable((observer) => {
      forward(operation).subscribe((result) => {
        deliver = (error) => (error ? observer.error(error) : observer.next(result));
      });
    });
  });
  client.setLink(hold.concat(link));
  return async (error) => {
    await vi.waitFor(() => expect(deliver).toBeDefined());
    deliver?.(error);
  };
}

/** A `fetch` that runs operations on the stand-in's schema and world. Whoever has a token of the world is signed in. */
export function createServiceFetch(world = createWorld()) {
  const asked: { operationName: string | undefined; token: string | undefined }[] = [];
  const serve = async (url: string, { body, headers }: RequestInit = {}) => {
    if (!url.endsWith('/gql')) return new Response(null, { status: 404 });
    const { authorization } = headers as Record<string, string>;
    const token = authorization?.replace('OAuth ', '');
    const operations = JSON.parse(String(body)) as Operation | Operation[];
    // Single ones are analytics.
    if (!Array.isArray(operations)) return new Response('{}');
    for (const { operationName } of operations) asked.push({ operationName, token });
    const request = contextOf(world, world.viewerOf(token));
    const answers = operations.map((operation) => runOperation(currentSchema(), operation, request));
    return new Response(JSON.stringify(await Promise.all(answers)));
  };
  return { fetch: serve, asked };
}
