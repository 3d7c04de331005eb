import { useCallback, useRef, useState } from 'react';
import { armExternalCheckoutReturn, disarmExternalCheckoutReturn } from '#app/session';

export interface ResolvedCheckoutUrl {
  url: string;
  cancelled?: boolean;
  /** Why `url` doesn't sign the viewer in. */
  relayFailureReason?: string;
}

export interface LinkoutRequest {
  resolveUrl(): Promise<ResolvedCheckoutUrl>;
  openURL(url: string): unknown;
  onRelayFailure(reason: string): void;
  onBadUrl(): void;
  onOpenFailure(): void;
  onOpenSuccess(): void;
  /** Called when the viewer is back in the app, whether they have paid or not. Refetch the state. */
  onReturn(): void;
  onSettled?(): void;
}

async function linkOut(request: LinkoutRequest): Promise<void> {
  let resolved: ResolvedCheckoutUrl;
  try {
    resolved = await request.resolveUrl();
  } catch {
    return request.onBadUrl();
  }
  const { url, cancelled, relayFailureReason } = resolved;
  if (cancelled) return;
  if (relayFailureReason) request.onRelayFailure(relayFailureReason);
  if (!url) return request.onBadUrl();

  armExternalCheckoutReturn(request.onReturn);
  await Promise.resolve()
    .then(() => request.openURL(url))
    .then(request.onOpenSuccess, () => {
      disarmExternalCheckoutReturn();
      request.onOpenFailure();
    });
}

/** Opens a checkout in the browser and notices the return. `open` returns false while an earlier one is in flight. */
export function useExternalCheckoutLinkout({ trackPendingState = true } = {}) {
  const [isOpening, setOpening] = useState(false);
  const inFlight = useRef(false);
  const open = useCallback(
    (request: LinkoutRequest): boolean => {
      if (inFlight.current) return false;
      inFlight.current = true;
      if (trackPendingState) setOpening(true);
      void linkOut(request).finally(() => {
        inFlight.current = false;
        if (trackPendingState) setOpening(false);
        request.onSettled?.();
      });
      return true;
    },
    [trackPendingState],
  );
  return { isOpening, open };
}
