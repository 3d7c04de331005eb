import { type DocumentNode, execute, type GraphQLError, type GraphQLSchema, parse, validate } from 'graphql';
import { type GraphQLRequest, resolveField } from './fields';

export interface Operation {
  operationName?: string;
  query: string;
  variables?: Record<string, unknown>;
}

export interface Answer {
  data?: Record<string, unknown> | null | undefined;
  errors?: { message: string; path?: readonly (string | number)[] | undefined }[];
  extensions?: Record<string, unknown>;
}

/** The app sends the same texts again and again: each is read and checked once for a schema. */
const checked = new WeakMap<GraphQLSchema, Map<string, DocumentNode | readonly GraphQLError[]>>();

function read(schema: GraphQLSchema, query: string): DocumentNode | readonly GraphQLError[] {
  const known = checked.get(schema) ?? new Map<string, DocumentNode | readonly GraphQLError[]>();
  checked.set(schema, known);
  const found = known.get(query);
  if (found) return found;
  let result: DocumentNode | readonly GraphQLError[];
  try {
    const document = parse(query);
    const errors = validate(schema, document);
    result = errors.length > 0 ? errors : document;
  } catch (error) {
    result = [error as GraphQLError];
  }
  known.set(query, result);
  return result;
}

export async function runOperation(
  schema: GraphQLSchema,
  { operationName, query, variables }: Operation,
  request: GraphQLRequest,
): Promise<Answer> {
  const document = read(schema, query);
  if ('length' in document) return { errors: document.map(({ message }) => ({ message })) };
  const { data, errors } = await execute({
    schema,
    document,
    operationName,
    variableValues: variables,
    contextValue: request,
    fieldResolver: resolveField,
    typeResolver: (value, _request, info, type) =>
      // A union of one needs no word on which it is.
      (value as { __typename?: string }).__typename ?? info.schema.getPossibleTypes(type)[0]?.name,
  });
  return {
    data,
    ...(errors && { errors: errors.map(({ message, path }) => ({ message, path })) }),
  };
}
