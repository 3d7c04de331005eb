import { useMemo } from 'react';
import {
  createViewerStore,
  EMPTY_LEDGER,
  isRefused,
  refusedKeys,
  withoutRefusal,
  withRefusal,
} from '#app/platform';

/** The channels that the viewer has hidden in a category. They stay out of every category, and of the feed. */
const useHiddenChannels = createViewerStore(() => ({ ledger: EMPTY_LEDGER }));

export const hideChannel = (channelId: string): void =>
  useHiddenChannels.setState(({ ledger }) => ({ ledger: withRefusal(ledger, channelId) }));

export const unhideChannel = (channelId: string): void =>
  useHiddenChannels.setState(({ ledger }) => ({ ledger: withoutRefusal(ledger, channelId) }));

export function useHiddenChannelIds(): readonly string[] {
  const ledger = useHiddenChannels((state) => state.ledger);
  return useMemo(() => refusedKeys(ledger), [ledger]);
}

export function useWithoutHiddenChannels<T extends { broadcaster: { id: string } }>(
  streams: readonly T[],
): T[] {
  const ledger = useHiddenChannels((state) => state.ledger);
  return useMemo(
    () => streams.filter(({ broadcaster }) => !isRefused(ledger, broadcaster.id)),
    [streams, ledger],
  );
}
