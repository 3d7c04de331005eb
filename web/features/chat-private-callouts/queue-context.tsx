import { type ReactNode, useMemo, useState } from 'react';
import { noop } from '#app/platform';
import { createNamedContext } from '#web/platform';
import {
  createQueueOperations,
  EMPTY_QUEUE,
  type PrivateCalloutOperations,
  type PrivateCalloutQueue,
} from './queue';

export type PrivateCalloutQueueValue = PrivateCalloutQueue & PrivateCalloutOperations;

export const { Context: PrivateCalloutQueueContext, withContext: withPrivateCalloutQueue } =
  createNamedContext<PrivateCalloutQueueValue>('PrivateCalloutQueueContext', {
    ...EMPTY_QUEUE,
    ...createQueueOperations(noop),
  });

interface ProviderProps {
  channelLogin: string | null | undefined;
  children: ReactNode;
}

/** Holds the callouts of one channel. Another login empties the queue and the pin. */
export function PrivateCalloutQueueProvider({ channelLogin, children }: ProviderProps) {
  const [queue, setQueue] = useState(EMPTY_QUEUE);
  const [queueLogin, setQueueLogin] = useState(channelLogin);
  const [operations] = useState(() => createQueueOperations(setQueue));

  // During render, not in an effect: no child may see one channel's entries under another.
  if (queueLogin !== channelLogin) {
    setQueueLogin(channelLogin);
    setQueue(EMPTY_QUEUE);
  }

  const value = useMemo(() => ({ ...queue, ...operations }), [queue, operations]);
  return <PrivateCalloutQueueContext value={value}>{children}</PrivateCalloutQueueContext>;
}
