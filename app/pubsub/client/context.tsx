import { createContext, type ReactNode, useContext } from 'react';
import type { PushClient } from './push-client';

const ClientContext = createContext<PushClient | null>(null);

export function PubsubClientProvider({
  client,
  children,
}: {
  client: PushClient | null;
  children?: ReactNode;
}) {
  return <ClientContext.Provider value={client}>{children}</ClientContext.Provider>;
}

export const usePubsubOptional = (): PushClient | null => useContext(ClientContext);

export function usePubsub(): PushClient {
  const client = usePubsubOptional();
  if (!client) throw new Error('usePubsub must be used within a PubsubClientProvider');
  return client;
}
