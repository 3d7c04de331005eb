import { ApolloLink } from '@apollo/client/link';
import { OperationTypeNode } from 'graphql';
import { Observable } from 'rxjs';
import { afterHold, isHeldBack } from '#app/platform';
import type * as documents from '../generated/graphql';

type NameOf<Document> = Document extends `${infer Name}Document` ? Name : never;

/** What a theatre's chat needs from the start, and what may keep the viewer from writing there. */
const NEEDED_BY_CHAT: ReadonlySet<string | undefined> = new Set<NameOf<keyof typeof documents>>([
  'ChatDelay',
  'ChatHistory',
  'ChatBadges',
  'ChatCheermotes',
  'ChatSelfBadges',
  'Chat_ChannelData',
  'Chat_ChatRules',
  'ChatRestrictedReasons',
  'CurrentUserStrikeStatus',
]);

/**
 * Lets queries wait while `holdRequestsAbout` says so. Those for chat are known by name, because several components can ask the same,
 * and then share a request. What the picture needs is `UNBATCHED`.
 */
export const createFirstNeedsLink = () =>
  new ApolloLink((operation, forward) => {
    const { operationName, operationType, variables } = operation;
    const canWait =
      operationType === OperationTypeNode.QUERY &&
      !operation.getContext().isUnbatched &&
      !NEEDED_BY_CHAT.has(operationName);
    if (!canWait || !isHeldBack(Object.values(variables))) return forward(operation);
    return new Observable((observer) => {
      observer.add(afterHold(() => forward(operation).subscribe(observer)));
    });
  });
