import { useMemo } from 'react';
import { create } from 'zustand';
import { EMPTY_LEDGER, isRefused, onViewerLeave, withoutRefusal, withRefusal } from '#app/platform';

/** The channels that the viewer isn't interested in. They stay out of every category until the viewer leaves. */
const useHiddenChannels = create(() => ({ ledger: EMPTY_LEDGER }));

export const hideChannel = (channelId: string): void =>
  useHiddenChannels.setState(({ ledger }) => ({ ledger: withRefusal(ledger, channelId) }));

export const unhideChannel = (channelId: string): void =>
  useHiddenChannels.setState(({ ledger }) => ({ ledger: withoutRefusal(ledger, channelId) }));

export const resetHiddenChannels = (): void => useHiddenChannels.setState({ ledger: EMPTY_LEDGER });
onViewerLeave(resetHiddenChannels);

export function useWithoutHiddenChannels<T extends { broadcaster: { id: string } }>(
  streams: readonly T[],
): T[] {
  const ledger = useHiddenChannels((state) => state.ledger);
  return useMemo(
    () => streams.filter(({ broadcaster }) => !isRefused(ledger, broadcaster.id)),
    [streams, ledger],
  );
}
