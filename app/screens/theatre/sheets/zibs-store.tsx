import { useState } from 'react';
import { reopenQuickCheeringAfterStore } from '#app/commerce/quick-cheering';
import { ZibsStoreSheet } from '#app/commerce/zibs/store';
import { useDeferUntilClosed } from '#app/components';
import { noop } from '#app/platform';
import { MobileCommerceSource } from '#app/telemetry';
import { useTheatreSelector } from '#app/theatre-session';

export function TheatreZibsStore() {
  const request = useTheatreSelector((state) => state.zibsStore);
  const setRequest = useTheatreSelector((state) => state.setZibsStore);
  // Outlives the request, for the exit animation.
  const [shown, setShown] = useState(request);
  if (request && request !== shown) setShown(request);
  const open = request !== null;
  const { deferUntilClosed, onClosed } = useDeferUntilClosed({ show: open, onClose: () => setRequest(null) });
  if (!shown) return null;
  // Only the viewer's close or a purchase leads back to quick cheer; a change of channel doesn't.
  const close = () =>
    deferUntilClosed(
      shown.source === MobileCommerceSource.QuickCheering ? reopenQuickCheeringAfterStore : noop,
    );
  return <ZibsStoreSheet {...shown} open={open} onClose={close} onClosed={onClosed} />;
}
