import { useEffect, useState } from 'react';
import { lazyComponent } from '#app/components';
import { useViewerId, whenIdle } from '#app/platform';
import { ErrorBoundary } from '#app/telemetry';

const EndedPurchases = lazyComponent(
  async () => (await import('#app/commerce/ended-purchases')).EndedPurchases,
);

/** How long it waits for an idle phone. */
const WAIT_MS = 5000;

/** Tells signed-in viewers how their purchases have ended. Nothing of the shop loads before the first picture. */
export function EndedPurchasesBridge() {
  const [isIdle, setIdle] = useState(false);
  useEffect(() => whenIdle(() => setIdle(true), WAIT_MS), []);
  const viewerId = useViewerId();
  if (!isIdle || !viewerId) return null;
  return (
    <ErrorBoundary name="EndedPurchases">
      <EndedPurchases />
    </ErrorBoundary>
  );
}
