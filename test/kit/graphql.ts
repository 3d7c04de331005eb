import { ApolloLink } from '@apollo/client/link';
import { from, Observable } from 'rxjs';
import { createGraphQLClient, type GraphQLClientOptions } from '#app/graphql';

interface Asked {
  operationName: string;
  variables: Record<string, unknown>;
}

/** The `data` of a response, or a whole response with `errors` or `extensions`. */
type Answer = Record<string, unknown>;

/** Responses by operation name, or functions that build them. */
export type GraphQLAnswers = Record<string, Answer | ((variables: never) => Answer | Promise<Answer>)>;

const resultOf = (answer: Answer): ApolloLink.Result =>
  'data' in answer || 'errors' in answer ? (answer as ApolloLink.Result) : { data: answer };

/** Refuses a response about another channel or user than the request's ids name: there the code has mixed them up. */
function checkSubject({ data }: ApolloLink.Result, variables: Record<string, unknown>): void {
  const ids = Object.keys(variables)
    .filter((name) => /id$/i.test(name))
    .map((name) => variables[name]);
  for (const subject of [data?.channel, data?.user])
    if (subject?.id && ids.length > 0 && !ids.includes(subject.id))
      throw new Error(`Asked about ${ids.join()}, but the response is about ${subject.id}`);
}

/**
 * A client with the app's own cache and links, and mocked responses. An operation without a response stays
 * pending, as on a slow network.
 */
export function createTestGraphQLClient(
  answers: GraphQLAnswers = {},
  options: Partial<GraphQLClientOptions> = {},
) {
  const asked: Asked[] = [];
  const client = createGraphQLClient({
    credentials: { getToken: () => null },
    onTiming() {},
    transport: new ApolloLink(({ operationName = '', variables }) => {
      asked.push({ operationName, variables });
      const answer = Object.hasOwn(answers, operationName) ? answers[operationName] : undefined;
      if (!answer) return new Observable(() => {});
      return from(
        Promise.resolve(typeof answer === 'function' ? answer(variables as never) : answer).then((given) => {
          const result = resultOf(given);
          checkSubject(result, variables);
          return result;
        }),
      );
    }),
    ...options,
  });
  return { client, asked };
}
