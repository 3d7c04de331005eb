import { print } from 'graphql';
import { playHostModule } from './registry';

/** A phone's host loads a channel while its theatre opens; here that is the chat's history. */
async function awaitPreload(channelLogin: string): Promise<unknown> {
  const { CHAT_HISTORY_QUERY } = await import('#app/screens/theatre/chat');
  const operation = {
    operationName: 'ChatHistory',
    query: print(CHAT_HISTORY_QUERY),
    variables: { channelLogin },
  };
  // A lost request would keep one of the browser's few places.
  const signal = AbortSignal.timeout(10_000);
  const response = await fetch('/gql', { method: 'POST', body: JSON.stringify([operation]), signal });
  const [answer] = (await response.json()) as [{ data?: unknown; errors?: unknown }];
  // What failed in it would pass for empty.
  return answer.errors ? null : { chatHistory: answer.data };
}

export function playTheatrePreload(): void {
  playHostModule('VexoraTheatrePreload', { awaitPreload });
}
