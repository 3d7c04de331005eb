import { useOnReconnect, useOnReturnFromBackground } from '#app/platform';

/** Calls `retry` when the network or the viewer is back. Either may have mended why the store failed or refused. */
export function useStoreRecovery(retry: () => void): void {
  useOnReturnFromBackground(retry);
  useOnReconnect(retry);
}
