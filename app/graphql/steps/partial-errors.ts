import { ApolloLink } from '@apollo/client/link';
import { map } from 'rxjs';

type ResponsePath = readonly (string | number)[];

/** Turns one field of an operation's responses into an errored null. */
export interface PartialErrorInjection {
  operation: string;
  /** Field names or aliases as the response has them, and list indexes. */
  path: ResponsePath;
  message?: string;
}

interface Hit {
  operation: string;
  path: string;
}

interface Miss extends Hit {
  reason: 'path-absent';
}

let injections: readonly PartialErrorInjection[] = [];
let hits: Hit[] = [];
let misses: Miss[] = [];

export const partialErrorInjections = (): readonly PartialErrorInjection[] => injections;
export const partialErrorInjectionHits = (): readonly Hit[] => hits;
export const partialErrorInjectionMisses = (): readonly Miss[] => misses;

export function setPartialErrorInjections(next: readonly PartialErrorInjection[]): void {
  injections = next;
}

export function clearPartialErrorInjections(): void {
  injections = [];
  hits = [];
  misses = [];
}

/** A copy with null at the path, which shares everything beside the path. Undefined if the path is absent. */
function withNullAt(value: unknown, [key, ...rest]: ResponsePath): unknown {
  if (key === undefined) return null;
  if (typeof value !== 'object' || value === null || !Object.keys(value).includes(`${key}`)) return undefined;
  const child = withNullAt(Reflect.get(value, key), rest);
  if (child === undefined) return undefined;
  return Array.isArray(value) ? Object.assign([...value], { [key]: child }) : { ...value, [key]: child };
}

function inject(name: string | undefined, result: ApolloLink.Result): ApolloLink.Result {
  if (!result.data) return result;
  let injected = result;
  for (const { operation, path, message } of injections) {
    if (operation !== name) continue;
    const entry = { operation, path: path.join('.') };
    const data = withNullAt(injected.data, path) as ApolloLink.Result['data'];
    if (data === undefined) {
      misses.push({ ...entry, reason: 'path-absent' });
      continue;
    }
    const error = { message: message ?? `INJECTED:${entry.path}`, path };
    injected = { ...injected, data, errors: [...(injected.errors ?? []), error] };
    hits.push(entry);
  }
  return injected;
}

/** Applies the injections. Place it next to the transport, so that every other step sees a real partial response. */
export const createPartialErrorInjectorLink = (): ApolloLink =>
  new ApolloLink((operation, forward) =>
    forward(operation).pipe(map((result) => inject(operation.operationName, result))),
  );
