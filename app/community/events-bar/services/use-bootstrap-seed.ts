import type { TypedDocumentNode } from '@apollo/client';
import { useQuery } from '@apollo/client/react';
import { useEffect, useRef } from 'react';
import { useLatestRef } from '#app/platform';
import { useDeferUntilInteractive } from '#app/telemetry';
import type { PushOptions } from '../store';
import type { EventServiceProps } from './service';

interface BootstrapSeed<Data, Item> extends Pick<EventServiceProps, 'channelId' | 'isLive'> {
  query: TypedDocumentNode<Data, { channelID: string }>;
  toEvent(data: Data): Item | null | undefined;
  seed(item: Item, options: PushOptions): void;
}

/** Queries for an event that is already running, once the page is interactive. Seeds at most once for a channel. */
export function useBootstrapSeed<Data, Item>(options: BootstrapSeed<Data, Item>): void {
  const { query, channelId, isLive } = options;
  const isInteractive = useDeferUntilInteractive();
  const { data } = useQuery(query, {
    variables: { channelID: channelId },
    // An event cached on an earlier visit may be long over, and no message would remove it.
    fetchPolicy: 'network-only',
    nextFetchPolicy: 'cache-first',
    skip: !isLive || !isInteractive,
  });
  const latest = useLatestRef(options);
  const seededFor = useRef<string>(undefined);
  useEffect(() => {
    if (!data || seededFor.current === channelId) return;
    seededFor.current = channelId;
    const item = latest.current.toEvent(data as Data);
    if (item) latest.current.seed(item, { seeded: true });
  }, [data, channelId, latest]);
}
