import { useMemo } from 'react';
import { createViewerStore, EMPTY_LEDGER, isRefused, withoutRefusal, withRefusal } from '#app/platform';

/** The channels that the viewer isn't interested in. They stay out of every category. */
const useHiddenChannels = createViewerStore(() => ({ ledger: EMPTY_LEDGER }));

export const hideChannel = (channelId: string): void =>
  useHiddenChannels.setState(({ ledger }) => ({ ledger: withRefusal(ledger, channelId) }));

export const unhideChannel = (channelId: string): void =>
  useHiddenChannels.setState(({ ledger }) => ({ ledger: withoutRefusal(ledger, channelId) }));

export function useWithoutHiddenChannels<T extends { broadcaster: { id: string } }>(
  streams: readonly T[],
): T[] {
  const ledger = useHiddenChannels((state) => state.ledger);
  return useMemo(
    () => streams.filter(({ broadcaster }) => !isRefused(ledger, broadcaster.id)),
    [streams, ledger],
  );
}
