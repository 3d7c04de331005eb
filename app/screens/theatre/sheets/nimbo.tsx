import { useState } from 'react';
import { deviceBillingPlatform } from '#app/commerce/core';
import { NimboTray } from '#app/commerce/nimbo';
import { useTheatreSelector } from '#app/theatre-session';

export function TheatreNimboTray() {
  const request = useTheatreSelector((state) => state.nimboTray);
  const setRequest = useTheatreSelector((state) => state.setNimboTray);
  // Outlives the request, for the exit animation.
  const [shown, setShown] = useState(request);
  if (request && request !== shown) setShown(request);
  const close = () => setRequest(null);
  return (
    shown && (
      <NimboTray
        {...shown}
        visible={request !== null}
        platform={deviceBillingPlatform()}
        onClose={close}
        onPurchaseSuccess={close}
      />
    )
  );
}
