import type {
  FieldFunctionOptions,
  FieldPolicy,
  FieldReadFunction,
  TypePolicies,
} from '@apollo/client/cache';
import { getEntityFieldOverride, overrideValue } from './entity-overrides';

/**
 * Records without an id (`self`, `follower`, `inventory` …) live inside their owner. Two operations that select
 * different fields of one would wipe each other's, and fetch them again in turn: so they are merged. A record with an
 * id is never written into from one without: that may be another entity by now.
 */
function mergeRecords(existing: unknown, incoming: unknown, options: FieldFunctionOptions): unknown {
  const { isReference, mergeObjects } = options;
  return !existing || isReference(existing as never) || isReference(incoming as never)
    ? incoming
    : mergeObjects(existing as never, incoming as never);
}

/** Every type inherits from this one, see `EVERY_TYPE`. */
const ANY_RECORD = 'AnyRecord';

/** Lets the cache treat each type of the service as a kind of `AnyRecord`, also those it will only have tomorrow. */
export const EVERY_TYPE: Record<string, string[]> = { [ANY_RECORD]: ['.+'] };

/** Lays the developers' value over the stored one. */
function overridable(typename: string, fieldName: string): FieldReadFunction {
  return (stored, { readField }) => {
    const id = readField('id');
    const override = typeof id === 'string' ? getEntityFieldOverride(typename, id) : undefined;
    return override && Object.hasOwn(override, fieldName)
      ? overrideValue(stored, override[fieldName])
      : stored;
  };
}

const overridableFields = (typename: string, names: string[]): Record<string, FieldReadFunction> =>
  Object.fromEntries(names.map((name) => [name, overridable(typename, name)]));

/** The same arguments name the same entity, so an answer without its id still belongs to it. */
const sameEntity: FieldPolicy = { merge: true };

export const CACHE_TYPE_POLICIES: TypePolicies = {
  [ANY_RECORD]: { merge: mergeRecords },
  Query: {
    fields: {
      currentUser: sameEntity,
      user: sameEntity,
      channel: sameEntity,
      clip: sameEntity,
      game: sameEntity,
      video: sameEntity,
    },
  },
  User: { fields: overridableFields('User', ['hasNimbo', 'nimboStatus', 'roles', 'zibsBalance']) },
};
