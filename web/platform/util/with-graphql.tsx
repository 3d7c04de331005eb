import type { DocumentNode, ErrorPolicy, OperationVariables, TypedDocumentNode } from '@apollo/client';
import { skipToken, useMutation, useQuery } from '@apollo/client/react';
import { getMainDefinition } from '@apollo/client/utilities';
import type { OperationDefinitionNode } from 'graphql';
import type { ComponentType } from 'react';
import { displayNameOf } from '../context';

type Options<Data, Variables extends OperationVariables> = Partial<
  useQuery.Options<Data, Variables> | useMutation.Options<Data, Variables>
>;

/** What a query's wrapper passes down: the answer's fields beside the query's state and functions. */
export type QueryData<Data, Variables extends OperationVariables = OperationVariables> = Partial<Data> &
  Omit<useQuery.Result<Data, Variables>, 'data'>;

export interface GraphQLConfig<Own, Data, Variables extends OperationVariables, Given> {
  /** The prop that receives the result: "data" for a query and "mutate" for a mutation by default. */
  name?: string;
  /** Without `variables`, the operation takes the props that have its variables' names. */
  options?: Options<Data, Variables> | ((props: Own) => Options<Data, Variables>);
  /** A skipped query sends nothing and passes no prop. */
  skip?: boolean | ((props: Own) => boolean);
  /** Maps the result to the props to pass in its place. */
  props?(result: {
    ownProps: Own;
    data?: QueryData<Data, Variables>;
    mutate?: useMutation.MutationFunction<Data, Variables>;
    result?: useMutation.Result<Data>;
  }): Given;
}

/** A page shows what it can of a partial answer, unless it asks for another policy. */
const normalizeErrorPolicy = (policy: ErrorPolicy | undefined): ErrorPolicy => policy ?? 'all';

function useQueryProps(document: DocumentNode, options: object | null, name = 'data'): object | null {
  const { data, ...state } = useQuery(document, options ?? skipToken);
  return options && { [name]: { ...state, ...(data as object | undefined) } };
}

function useMutationProps(document: DocumentNode, options: object | null, name?: string): object {
  const [mutate, result] = useMutation(document, options ?? undefined);
  return { [name ?? 'mutate']: mutate, [name ? `${name}Result` : 'result']: result };
}

/** Wraps a component with a query or a mutation. `Own` are the wrapper's props, `Given` those that it adds. */
export function withGraphQL<
  Own extends object,
  Data,
  Variables extends OperationVariables,
  Given extends object = { data: QueryData<Data, Variables> },
>(document: TypedDocumentNode<Data, Variables>, config: GraphQLConfig<Own, Data, Variables, Given> = {}) {
  const { operation, variableDefinitions = [] } = getMainDefinition(document) as OperationDefinitionNode;
  const variableNames = new Set(variableDefinitions.map(({ variable }) => variable.name.value));
  const useOperationProps = operation === 'mutation' ? useMutationProps : useQueryProps;

  function optionsOf(props: Own): object | null {
    if (typeof config.skip === 'function' ? config.skip(props) : config.skip) return null;
    const variables = Object.fromEntries(Object.entries(props).filter(([name]) => variableNames.has(name)));
    const options = typeof config.options === 'function' ? config.options(props) : config.options;
    return {
      variables,
      ...options,
      ...(options && { errorPolicy: normalizeErrorPolicy(options.errorPolicy) }),
    };
  }

  return (Component: ComponentType<Own & Given>): ComponentType<Own> => {
    function WithGraphQL(ownProps: Own) {
      const result = useOperationProps(document, optionsOf(ownProps), config.name);
      const given = result && config.props ? config.props({ ...result, ownProps }) : result;
      return <Component {...ownProps} {...(given as Given)} />;
    }
    WithGraphQL.displayName = `withGraphQL(${displayNameOf(Component)})`;
    return WithGraphQL;
  };
}
