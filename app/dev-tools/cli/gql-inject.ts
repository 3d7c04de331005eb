import {
  clearPartialErrorInjections,
  type PartialErrorInjection,
  partialErrorInjectionHits,
  partialErrorInjectionMisses,
  partialErrorInjections,
  setPartialErrorInjections,
} from '#app/graphql';
import { registerDevCliSurface } from '#app/platform';

const isPath = (value: unknown): value is PartialErrorInjection['path'] =>
  Array.isArray(value) &&
  value.length > 0 &&
  value.every((key) => typeof key === 'string' || Number.isInteger(key));

export const registerGqlInjectDevCli = (): (() => void) =>
  registerDevCliSurface('gql-inject', {
    meta: {
      doc: "Force a PARTIAL GraphQL response: null a field and report it in `errors[]` at that path, so the partial-response policy, the cache guard and a surface's data-first handling can be exercised on a real device.",
      actions: {
        inject:
          "(operation, path, message?) — null `path` (RESPONSE names/aliases, e.g. ['channel','adProperties']) in `operation`'s response and report it errored",
        clear: '() — drop all injections and the hit/miss logs',
      },
    },
    inspect: () => ({
      injections: partialErrorInjections(),
      hits: partialErrorInjectionHits(),
      misses: partialErrorInjectionMisses(),
    }),
    actions: {
      inject(operation: string, path: unknown, message?: string) {
        if (!isPath(path)) throw new TypeError("The path must be a list of keys, such as ['game', 'tags']");
        setPartialErrorInjections([...partialErrorInjections(), { operation, path, message }]);
        return { injections: partialErrorInjections() };
      },
      clear() {
        clearPartialErrorInjections();
        return { injections: partialErrorInjections() };
      },
    },
  });
