import { type DocumentNode, execute, type GraphQLError, type GraphQLSchema, parse, validate } from 'graphql';
import type { Answer, GraphQLRequest, Operation } from '../part';
import { resolveField } from './fields';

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
  operation: Operation,
  request: GraphQLRequest,
): Promise<Answer> {
  for (const domain of request.service.domains) {
    const answer = domain.interceptOperation?.(operation, request);
    if (answer) return answer;
  }
  const { operationName, query, variables } = operation;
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
      // A union with one member needs no `__typename`.
      (value as { __typename?: string }).__typename ?? info.schema.getPossibleTypes(type)[0]?.name,
  });
  return {
    data,
    ...(errors && { errors: errors.map(({ message, path }) => ({ message, path })) }),
  };
}
