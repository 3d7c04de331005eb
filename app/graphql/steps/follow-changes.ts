import { ApolloLink } from '@apollo/client/link';
import { getMainDefinition } from '@apollo/client/utilities';
import { type FieldNode, Kind, OperationTypeNode, valueFromASTUntyped } from 'graphql';
import { Observable } from 'rxjs';

export interface FollowChangesOptions {
  getViewerId(): string | null | undefined;
  /** Called when the service has committed a change. */
  onCommitted(viewerId: string, channelId: string): void;
  onError?(error: unknown): void;
}

type Payload = Record<string, unknown> | null | undefined;

const isDone = (payload: Payload): payload is Record<string, unknown> => !!payload && !payload.error;

/** The mutations that change follows, each with a check for success in its response. */
const IS_COMMITTED = new Map<string, (payload: Payload) => boolean>([
  ['followUser', (payload) => isDone(payload) && payload.follow != null],
  ['unfollowUser', isDone],
  ['setLiveNotificationsEnrollment', isDone],
]);

function watchedFields({ query }: ApolloLink.Operation): FieldNode[] {
  const definition = getMainDefinition(query);
  if (definition.kind !== Kind.OPERATION_DEFINITION || definition.operation !== OperationTypeNode.MUTATION) {
    return [];
  }
  return definition.selectionSet.selections.filter(
    (selection): selection is FieldNode =>
      selection.kind === Kind.FIELD && IS_COMMITTED.has(selection.name.value),
  );
}

function channelOf(field: FieldNode, variables: ApolloLink.Operation['variables']): string | null {
  const argument = field.arguments?.find(({ name }) => name.value === 'input');
  const input = argument && valueFromASTUntyped(argument.value, variables);
  if (typeof input !== 'object' || input === null) return null;
  const { targetID, channelID } = input as Record<string, unknown>;
  const id = 'targetID' in input ? targetID : channelID;
  return typeof id === 'string' && id !== '' ? id : null;
}

/** Reports every committed follow and unfollow, whichever screen sent it. */
export const createFollowChangesLink = (options?: FollowChangesOptions | null) =>
  new ApolloLink((operation, forward) => {
    const fields = options ? watchedFields(operation) : [];
    if (!options || fields.length === 0) return forward(operation);
    const viewerId = options.getViewerId();
    let isReported = false;

    const report = ({ data, errors }: ApolloLink.Result) => {
      if (isReported || !viewerId || options.getViewerId() !== viewerId || errors?.length) return;
      isReported = true;
      for (const field of fields) {
        const payload = (data as Record<string, Payload> | null)?.[field.alias?.value ?? field.name.value];
        const channelId =
          IS_COMMITTED.get(field.name.value)?.(payload) && channelOf(field, operation.variables);
        if (!channelId) continue;
        try {
          options.onCommitted(viewerId, channelId);
        } catch (error) {
          options.onError?.(error);
        }
      }
    };
    return new Observable((observer) => {
      const subscription = forward(operation).subscribe({
        next(result) {
          // Deliver to the caller before reporting.
          observer.next(result);
          report(result);
        },
        error: (error) => observer.error(error),
        complete: () => observer.complete(),
      });
      return () => subscription.unsubscribe();
    });
  });
